namespace Vantor.Engine;

/// <summary>
/// The components that are called in every frame or fixed step. A component enabled during an update pass is first called
/// in a later pass, and is started before that call.
/// </summary>
static class FrameWalk
{
    static readonly FrameList early = new(1, static c => c.RunEveryFrame());
    static readonly FrameList frame = new(2, static c => c.RunEveryFrame());
    static readonly FrameList after = new(4, static c => c.RunAfterFrame());
    static readonly FrameList step = new(8, static c => c.RunEveryStep());
    static readonly StartList starts = new();

    static long switchedOn, frameBegan;

    /// <summary>Returns an increasing stamp, by which a loop over components skips those that were enabled after it began.</summary>
    public static long Next() => ++switchedOn;

    public static void Add(SceneComponent component)
    {
        var kind = component.Class;
        if (kind.Overrides == 0)
            return;
        if (kind.Has(Callbacks.EveryFrame))
            (kind.Order <= GameLoop.EarlyOrder ? early : frame).Add(component);
        if (kind.Has(Callbacks.AfterFrame))
            after.Add(component);
        if (kind.Has(Callbacks.EveryStep))
            step.Add(component);
        if (!component.HasStarted)
            starts.Add(component);
    }

    public static void RunEarly()
    {
        long now = switchedOn;
        starts.Run(now, GameLoop.EarlyOrder);
        early.Run(now);
    }

    public static void RunStep()
    {
        long now = switchedOn;
        starts.Run(now, int.MaxValue);
        step.Run(now);
    }

    public static void RunFrame()
    {
        frameBegan = switchedOn;
        starts.Run(frameBegan, int.MaxValue);
        frame.Run(frameBegan);
    }

    public static void RunAfterFrame() => after.Run(frameBegan);
}
