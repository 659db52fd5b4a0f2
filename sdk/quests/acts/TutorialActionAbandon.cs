namespace Vantor.SDK;

/// <summary>Ends the quest that it stands in, without a reward.</summary>
public class TutorialActionAbandon : TutorialAction
{
    protected override void Begin()
    {
        Root.AbandonQuest();
        Complete();
    }
}
