namespace Vantor.Game;

/// <summary>Lets a generator offer all its premade orders again.</summary>
public class TutorialActionResetPremades : TutorialAction
{
    [Description("the generator whose premade orders are reset")] public TaskData Data;

    protected override void Begin()
    {
        foreach (var premade in Data.PremadeQuests)
            Tasks.Current.ResetCompletionFlag(premade.ComplexID);
        Complete();
    }
}
