namespace Cloverfold.Tests;

public class GameContentTests
{
    [PlayTest(WithGameContent = true)]
    public void The_content_of_the_game_has_no_mistakes()
    {
        Assert.NotEmpty(AssetStore.LoadAll<SceneObject>("interface"));
        var mistakes = ContentChecks.Run();
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }
}
