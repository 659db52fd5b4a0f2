namespace Cloverfold.Tests;

/// <summary>The robot plays from the comic to the cows.</summary>
public class FirstChapterTests
{
    static bool IsAtCowLea() => AreaManager.Instance.AreasUnlocked.Exists(static area => area.ObjectName == "cow-lea");

    [PlayTest(WithGameContent = true)]
    public void The_robot_reaches_Cow_Lea_in_one_visit()
    {
        var robot = Robot.Begin(seed: 1);
        var start = FrameTime.UtcNow;

        robot.Visit(minutes: 40, static () => Goals.IsDone("first-bread"));
        Assert.True(Player.Current.level == 3, $"The first bread brings level 3, but {Player.Current.ExpNeedToLevel()} stars are missing.");
        robot.Visit(minutes: 40, IsAtCowLea);

        Assert.True(IsAtCowLea(), robot.Situation);
        Assert.Empty(robot.Complaints);
        Assert.InRange((robot.Levels[5] - start).TotalMinutes, 11, 21);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Stray_taps_drags_and_restarts_do_not_keep_the_robot_from_Cow_Lea(int seed)
    {
        var robot = Robot.Begin(seed);
        robot.BeforeDeed = () => Disturb(robot);

        for (var visits = 0; visits < 4 && !IsAtCowLea(); visits++)
            robot.Visit(minutes: 30, IsAtCowLea);

        Assert.True(IsAtCowLea(), robot.Situation);
        Assert.Empty(robot.Complaints);
    }

    static void Disturb(Robot robot)
    {
        Vector2 Anywhere() => new(robot.Random.Next(1280), robot.Random.Next(720));
        switch (robot.Random.Next(100))
        {
            case < 20:
                Play.Tap(Anywhere());
                Play.Wait(0.5f);
                Play.Tap(Anywhere());
                break;
            case < 30:
                Play.Drag(Anywhere(), Anywhere());
                break;
            case < 40:
                Play.Press(Key.Escape);
                break;
            case < 42:
                robot.ComeBackAt(FrameTime.UtcNow);
                break;
            default:
                return;
        }
        Play.Wait(Hands.Pause);
    }
}
