namespace Cloverfold.Tests;

public class ContentTests
{
    [PlayTest]
    public void The_content_of_the_game_has_no_mistakes() => Assert.Equal("", string.Join('\n', ContentChecks.Run()));
}
