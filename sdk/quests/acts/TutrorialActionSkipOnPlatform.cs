namespace Vantor.SDK;

/// <summary>On some platforms, ends the quest that it stands in, without a reward.</summary>
public class TutrorialActionSkipOnPlatform : TutorialAction
{
    public PlatformType[] platforms = [];

    protected override void Begin()
    {
        if (platforms.Contains(CurrentBundle.platform))
            Root.AbandonQuest();
        Complete();
    }
}
