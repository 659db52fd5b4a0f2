namespace Cloverfold.Tests;

public class RemarkTests
{
    /// <summary>Starts one lesson of the valley again, now that lessons are wanted.</summary>
    static void Want(string lesson)
    {
        var tutorial = SceneObject.All<Tutorial>().Find(one => one.ObjectName == lesson);
        tutorial.Stop();
        TutorialActionOpeningComic.IsWanted = true;
        tutorial.Begin();
        Play.Frames(3);
        TutorialActionOpeningComic.IsWanted = false;
    }

    [PlayTest(WithGameContent = true)]
    public void Three_flower_beds_bring_a_bird_bath_even_across_a_restart()
    {
        Farm.Open(level: 3);
        Farm.Give("coin", 1000);
        Want("81-bird-bath");
        Shopping.Buy("flower-bed");
        Shopping.Buy("flower-bed");
        Valley.Reopen();
        Want("81-bird-bath");
        Play.Wait(2);
        Assert.Empty(Valley.All("bird-bath"));

        Shopping.Buy("flower-bed");
        Play.Wait(5);
        Play.Look("bird-bath");

        var bath = Assert.Single(Valley.All("bird-bath"));
        Assert.True(UITutorialInterface.IsOpen);
        Assert.All(Valley.All("flower-bed"), bed => Assert.True(Vector3.Distance(bed.Position, bath.Position) >= 1));
        Play.Wait(9);
        Lessons.AssertPlayerIsFree();
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(0)]
    [InlineData(1)]
    public void Marta_mentions_a_field_only_when_one_more_may_be_built_and_none_lies_empty(int empty)
    {
        Farm.Open(level: 4);
        while (Valley.All("field").Count < Valley.Type("field").MaxCount())
            Valley.Create("field");
        foreach (var field in Valley.All("field")[empty..])
            ((EntityProducer)field).jobs.AddJob(600);
        Farm.Give("coin", 300);
        Want("80-one-more-field");
        Play.FrameLength = 0.25f;
        Play.Wait(182);
        Assert.False(UITutorialInterface.IsOpen);

        Player.Current.level = 9;
        Play.Wait(3);
        Assert.Equal(empty == 0, UITutorialInterface.IsOpen);
    }

    [PlayTest]
    public void Play_time_is_shown_in_its_unit_and_is_reached_one_tick_after_its_target()
    {
        StartServices();
        var condition = new PlayTimeCondition { targetPlaytime = 120, drawingValue = PlayTimeCondition.DrawingValue.Minutes };
        condition.Init();
        Play.FrameLength = 0.25f;
        Play.Wait(90.1f);
        Assert.Equal((2, false), (condition.TargetValue, condition.IsTrue));
        Assert.InRange(condition.CurrentValue, 1.48f, 1.52f);

        while (condition.currentPlaytime < 120)
            Play.Frames(1);
        Assert.False(condition.IsTrue);
        Play.Wait(1);
        Assert.True(condition.IsTrue);
    }
}
