namespace Cloverfold.Tests;

public class LostClicksTests
{
    readonly LostClicks clicks = new();

    [Fact]
    public void A_click_that_reaches_the_library_late_counts_once_and_a_lost_one_is_found()
    {
        Assert.False(Find(0, presses: 1, isHeld: true) || Find(0, isHeld: true) || Find(300, isHeld: true) || Find(301));
        clicks.AddSeen();
        Assert.False(Find(302) || Find(900));

        Assert.False(Find(1000, presses: 1) || Find(1001));
        Assert.True(Find(1100));
        Assert.False(Find(1200) || Find(1300));

        Assert.False(Find(2000, presses: 1));
        clicks.Forget();
        Assert.False(Find(2100, presses: 1));
    }

    bool Find(int milliseconds, int presses = 0, bool isHeld = false) => clicks.Find(presses, isHeld, TimeSpan.FromMilliseconds(milliseconds));
}
