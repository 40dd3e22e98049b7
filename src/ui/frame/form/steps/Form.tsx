import { useEffect, useRef, useState } from 'react';
import { mw } from '../../../../core/mw';
import { platformServices } from '../../../../platform/platformServices';
import { useChangeEffect } from '../../../foundation/hooks/useChangeEffect';
import { ProgressTracker } from '../../../kit/controls/ProgressTracker';
import { FocusParent } from '../../../kit/focus/FocusParent';
import { useFocusParent } from '../../../kit/focus/useFocusParent';
import type { ScrollViewHandle } from '../../../kit/lists/ZorvanScrollView';
import { useLoginAreaBackPressCapture } from '../../useLoginAreaBackPressCapture';
import type { FormConfig } from '../fields/FormField';
import { FormPage } from './FormPage';

interface Props {
  readonly formConfig: FormConfig;
  /** Each stage begins anew when the caller comes to it. */
  readonly stageIndex: number;
  readonly title: string;
  /** On the first step of a stage. Answers whether it has dealt with the press. */
  readonly onBackButtonPressed: () => boolean;
}

/** Leads through the steps of all stages. Back never returns to a stage that is done. */
export function Form({ formConfig: { stages, gtmEventNames }, stageIndex, title, onBackButtonPressed }: Props) {
  const [chosen, setChosen] = useState({ stageIndex, stepIndex: stages[stageIndex]?.initialStep ?? 0 });
  const isBackBlocked = useRef(false);
  const scrollView = useRef<ScrollViewHandle>(null);
  const [onReady, focus] = useFocusParent();
  const stage = stages[stageIndex];
  const stepIndex = chosen.stageIndex === stageIndex ? chosen.stepIndex : (stage?.initialStep ?? 0);
  const countSteps = (counted: typeof stages) => counted.reduce((count, { steps }) => count + steps, 0);
  const overallStep = countSteps(stages.slice(0, stageIndex)) + stepIndex;
  const numberOfSteps = countSteps(stages);
  const changeStep = (index: number) => setChosen({ stageIndex, stepIndex: index });

  useChangeEffect(() => {
    scrollView.current?.scrollTo({ y: 0, animated: false });
    focus({ enterStrategy: 'byPriority' });
  }, [overallStep]);
  useStepEvents(overallStep, gtmEventNames);
  useLoginAreaBackPressCapture(() => {
    if (isBackBlocked.current) return true;
    if (stepIndex === 0) return onBackButtonPressed();
    changeStep(stepIndex - 1);
    return true;
  });

  return (
    <FormPage
      title={title}
      scrollView={scrollView}
      progress={numberOfSteps > 1 && <ProgressTracker currentStep={overallStep} numberOfSteps={numberOfSteps} />}
    >
      <FocusParent key={stageIndex} onReady={onReady}>
        {stage?.render({
          stepIndex,
          changeStep,
          setBackBlocked: (isBlocked) => {
            isBackBlocked.current = isBlocked;
          },
        })}
      </FocusParent>
    </FormPage>
  );
}

/** Tells the operator's statistics of each step that is reached, and not again after Back. */
function useStepEvents(overallStep: number, names: FormConfig['gtmEventNames']): void {
  const furthest = useRef(-1);
  useEffect(() => {
    if (overallStep <= furthest.current) return;
    furthest.current = overallStep;
    const name = names[overallStep];
    // Whoever comes back to finish has been counted at the first step before.
    const isCounted = overallStep === 0 && mw.bo.isLoggedIntoAnIncompleteAccount();
    if (name && !isCounted) platformServices.tagManager?.sendGTMEvent(name);
  }, [overallStep, names]);
}
