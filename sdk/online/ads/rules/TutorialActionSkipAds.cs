namespace Vantor.SDK;

/// <summary>Until its tutorial stops, a video counts as ready, and as watched when none can be shown.</summary>
public class TutorialActionSkipAds : TutorialAction
{
    // The allowed tag of each running tutorial.
    static readonly UntilStop<string> users = new((_, _) =>
    {
        if (users.All.Count == 0)
            AdsVantor.AllowSkipVideos -= SkipIt;
    });

    [Description("false takes the permission back")] public bool IsSkipped = true;
    [Description("the one ad tag that may be skipped; empty allows all")] public string AllowedTag = "";

    /// <summary>Does nothing when the tutorial has a permission already.</summary>
    public static void Allow(ITutorialStageController controller, string tag)
    {
        if (users.All.ContainsKey(controller))
            return;
        if (users.All.Count == 0)
            AdsVantor.AllowSkipVideos += SkipIt;
        users[controller] = tag;
    }

    public static void Disallow(ITutorialStageController controller) => users.Release(controller);

    public static void SkipIt(ref bool isAllowed, string actionID)
    {
        foreach (var tag in users.All.Values)
            isAllowed |= string.IsNullOrEmpty(tag) || tag == actionID;
    }

    protected override void Begin()
    {
        if (IsSkipped)
            Allow(Root, AllowedTag);
        else
            Disallow(Root);
        Complete();
    }

    protected override string Autoname() => ": " + (!IsSkipped ? "Disable" : string.IsNullOrEmpty(AllowedTag) ? "Any" : AllowedTag);
}
