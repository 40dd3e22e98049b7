export const planChangeTile = { changePlan: 'Change plan', viewPlans: 'See all plans' };

export const viewPlan = { title: 'All plans' };

export const changePlan = {
  title: 'Choose another plan',
  upgradeConfirmation: '{{newPlanName}} begins right away.',
  downgradeConfirmation: '{{newPlanName}} begins with the next period.',
  upgradeDescription: {
    immediatePriceIncreased: 'You pay {{prorationPrice}} now, and {{newPlanPrice}} from the next bill on.',
    immediateNextBillingPeriodExtended: 'The next bill of {{newPlanPrice}} comes on {{targetBillingPeriodEnd}}.',
    immediate: 'There’s nothing to pay now.',
    fromNextPeriod: 'You keep your current plan until {{currentPlanEndTime}}, and pay {{newPlanPrice}} from then on.',
  },
  immediateUpgradePriceIncreased: 'Change from “{{currentPlanName}}” to “{{newPlanName}}” now, for {{prorationPrice}}?',
  immediateUpgradePriceDecreased:
    'Change from “{{currentPlanName}}” to “{{newPlanName}}” now? You get {{prorationPrice}} back.',
  immediateUpgradeNextBillingPeriodExtended:
    'Change from “{{currentPlanName}}” to “{{newPlanName}}” now? It’s paid until {{targetBillingPeriodEnd}}.',
  immediateUpgrade: 'Change to “{{newPlanName}}” now?',
  upgradeFromNextPeriod: 'Change from “{{currentPlanName}}” to “{{newPlanName}}” with the next period?',
  nextBillingInfo: 'Your next plan is chosen already.',
  subscriptionResult: {
    upgrade: 'You can use your new plan right away.',
    downgrade: 'Your new plan begins with the next period.',
    bankSlipTitle: 'Your plan changes once it’s paid',
    bankSlipMessage: 'You’ll find the bank slip with your subscription.',
    regularPriceNote: 'After that you pay {{newPlanPrice}}.',
    paymentOpenTitle: 'The payment isn’t complete yet',
    paymentOpen: 'Your new plan has begun. You’ll find the payment with your subscription.',
    paymentRefused: 'Your new plan has begun. To pay for it, press “{{button}}” with your subscription.',
    voucherFailed: 'The voucher couldn’t be used, so you pay the regular price.',
  },
};

export const restoredPlan = {
  restoreSuccessfulPopupMessage: 'It’s renewed as before.',
  changePlanFailsTitle: 'Your plan has not changed',
  onlyRestored: 'Your subscription goes on, but with the plan “{{current}}”. You can try the change again.',
};

export const planChangeErrors = {
  connection: 'The payment for the new plan didn’t go through. Check how you pay, then try again.',
  cost: 'That took so long that the price may have changed. Please try again.',
  unexpected: 'This change isn’t possible right now. Please try again later.',
  unknown: 'The connection was lost on the way. Look at your subscription to see what applies now.',
};
