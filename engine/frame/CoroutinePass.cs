namespace Vantor.Engine;

/// <summary>The moments at which waiting coroutines go on.</summary>
enum CoroutinePass { Frame, Step, FrameEnd }
