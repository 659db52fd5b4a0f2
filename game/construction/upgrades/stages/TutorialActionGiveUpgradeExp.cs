namespace Vantor.Game;

/// <summary>Does nothing. It exists so that older lessons can still be read.</summary>
public class TutorialActionGiveUpgradeExp : TutorialAction
{
    public int ExpAmount = 100;

    protected override void Begin() => Complete();
}
