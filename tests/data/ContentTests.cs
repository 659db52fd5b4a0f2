namespace Cloverfold.Tests;

public class ContentTests
{
    [PlayTest]
    public void The_content_of_the_game_has_no_mistakes()
    {
        Content.OpenGame();
        Assert.NotEmpty(AssetStore.LoadAll<SceneObject>("interface"));
        Assert.Equal("", string.Join('\n', ContentChecks.Run()));
    }
}
