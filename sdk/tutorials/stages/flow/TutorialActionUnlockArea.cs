namespace Vantor.SDK;

/// <summary>Opens an area at once, without its price or timer and with its rewards.</summary>
public class TutorialActionUnlockArea : TutorialAction
{
    [AreaName]
    public int AreaIndex = -1;

    protected override void Begin()
    {
        if (AreaManager.GetArea(AreaIndex) is { } area)
            area.ForceUnlock();
        else
            EngineLog.Error($"Area {AreaIndex} not found!", this);
        Complete();
    }
}
