namespace Vantor.Game;

/// <summary>Makes a cell of the open production window the only interface target.</summary>
public class TutorialActionSelectReceipe : TutorialAction
{
    [Description("the cell's item; without it, the basket")]
    public ItemData Data;

    protected override void Begin()
    {
        UITargets.Clear();
        if (UIFeedBase.GetItemObject(Data, true) is { } cell)
            UITargets.Add(cell);
        else
            EngineLog.Warning($"No recepie for item {Data} found! Abort!", this);
        TargetsChanged();
        Complete();
    }
}
