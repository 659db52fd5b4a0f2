namespace Vantor.Game;

/// <summary>Does nothing. It exists so that older lessons can still be read.</summary>
public class TutorialActionSetUpgradeLevel : TutorialAction
{
    public int level;

    protected override void Begin() => Complete();
}
