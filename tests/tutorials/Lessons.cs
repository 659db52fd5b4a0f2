namespace Cloverfold.Tests;

/// <summary>Makes lessons from scripts, in the phrases of the game's content.</summary>
static class Lessons
{
    /// <summary>A sleeping template from its text.</summary>
    public static SceneObject Template(string text) => AssetStore.BuildTemplate(YamlText.Read("lesson.yaml", new System.IO.StringReader(text)));

    /// <summary>Puts a lesson into the scene. Its steps are the items of a list in brackets.</summary>
    public static Tutorial Make(string steps, string name = "Lesson", string autoStart = "None")
    {
        _ = Content.Problems;
        var lesson = Template($"Tutorial: {{ SavegameKey: {name}, AutoStart: {autoStart}, Stages: [ {steps.ReplaceLineEndings(" ")} ] }}").Clone(null);
        lesson.ObjectName = name;
        Assert.Equal("", Content.Told);
        return lesson.Get<Tutorial>();
    }

    public static Tutorial Begin(string steps, string name = "Lesson")
    {
        var lesson = Make(steps, name);
        lesson.Begin();
        return lesson;
    }

    /// <summary>Starts one lesson of the valley, named by its file. The others stay silent.</summary>
    public static void StartOwn(string name)
    {
        var lesson = Play.Find(name).Get<Tutorial>();
        lesson.Stop();
        Tutorials.PlayeCountSet(lesson, 0);
        TutorialActionOpeningComic.IsWanted = true;
        lesson.Begin();
    }

    /// <summary>Fails unless the player may use the camera and the interface, nothing points, and the game can be saved.</summary>
    public static void AssertPlayerIsFree()
    {
        Assert.Equal(GameCamera.Restrictions.None, GameCamera.GetRestrictions() & ~GameCamera.Restrictions.Zoom);
        Assert.Equal("", Player.GetSaveBlockerList());
        Assert.Empty(SceneObject.All<FloatingElement>());
    }
}
