namespace Cloverfold.Tests;

public class GameContentTests
{
    [PlayTest(WithGameContent = true)]
    public void The_content_of_the_game_has_no_mistakes()
    {
        Assert.NotEmpty(AssetStore.LoadAll<SceneObject>("interface"));
        Assert.Equal("", string.Join('\n', ContentChecks.Run()));
    }
}
