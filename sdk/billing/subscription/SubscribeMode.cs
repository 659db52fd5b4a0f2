/*
 * Tells whether a subscription runs and, if so, whether it ends.
 */
namespace Vantor.SDK;

public enum SubscribeMode { Inactive = 0, Timed = 1, Permanent = 2 }
