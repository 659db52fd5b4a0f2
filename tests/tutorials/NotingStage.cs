namespace Cloverfold.Tests;

/// <summary>A stage that notes its beginning as "a" and its end as "/a". It completes at once, unless it waits to be told.</summary>
public class NotingStage : TutorialAction
{
    public static readonly List<string> Notes = [];

    public string id;
    public bool waits, throws;

    public static string Told => string.Join(' ', Notes);

    public static NotingStage Find(string id) => SceneObject.All<NotingStage>().Find(stage => stage.id == id);

    public void Finish() => Complete();
    public void FinishIn(float seconds) => CompleteDelayed(seconds);

    protected override void Begin()
    {
        Notes.Add(id);
        if (throws)
            throw new InvalidOperationException("broken");
        if (!waits)
            Complete();
    }

    protected override void End() => Notes.Add("/" + id);
}
