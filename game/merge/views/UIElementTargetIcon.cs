namespace Vantor.Game;

/// <summary>Marks a piece that is among the player's item targets.</summary>
public class UIElementTargetIcon : UIWantedElementMark
{
    ItemTargets targets;

    protected override bool IsWanted(ItemData item) => targets != null && targets.Contains(item);

    protected override void OnInitialize()
    {
        targets = ItemTargets.Current;
        if (targets != null)
            targets.OnTargetsChangedEvent += Refresh;
        base.OnInitialize();
    }

    protected override void OnDeInitialize()
    {
        if (targets != null)
            targets.OnTargetsChangedEvent -= Refresh;
        base.OnDeInitialize();
    }
}
