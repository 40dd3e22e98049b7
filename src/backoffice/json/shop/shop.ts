// All that costs money. It comes as one chunk, through `loadShop`.
export * from '../stores/linkSubscription';
export * from './orders';
export * from './owned';
export * from './payments';
export * from './products';
export * from './purchase';
export * from './storedMethods';
export * from './subscriptions';
export * from './userSubscriptions';
export * from './vouchers';
