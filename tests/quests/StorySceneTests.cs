namespace Cloverfold.Tests;

/// <summary>The cutscenes and closing pictures, as a person gets them.</summary>
public class StorySceneTests
{
    [PlayTest(WithGameContent = true)]
    public void The_Fair_is_held_also_after_a_restart_in_the_dance_and_the_game_goes_on()
    {
        Farm.Open();
        StoryScene.IsWanted = true;
        Story.Reach("may-i-have-this-dance");
        Play.Wait(1);
        Assert.Equal("away", Event.FindByGUID("bench").ActivePage.GUID);
        Farm.Give("lantern", 3);
        Farm.Give("fair-cake", 1);
        Assert.False(Story.IsDone("may-i-have-this-dance"));
        Hands.Reach(Event.FindByGUID("anselm").Transform.Position);
        Play.Look("fair-anselm");
        Assert.True(new Robot().Do<Talking>());
        Assert.Null(Event.FindByGUID("anselm").ActivePage);

        Assert.NotEmpty(ObstaclesOfTheFair());
        TakeReward("may-i-have-this-dance");
        Assert.True(Hands.WaitUntil(static () => SceneObject.First<TimelinePlayer>() != null, 20));
        Assert.Empty(ObstaclesOfTheFair());
        Play.Wait(9.5f);
        Valley.Reload();
        Assert.Equal(1, FrameTime.Scale);
        Assert.True(Hands.WaitUntil(static () => SceneObject.First<TimelinePlayer>() != null, 20));
        Play.Wait(9.5f);
        Assert.Equal(4, PlayerEntities.Current.GetEntities<EntityCitizen>(static guest => IsAtFair(guest, 4)).Count);
        Assert.Equal(["closing"], Watch("may-i-have-this-dance"));
        Valley.Reload();
        Story.Listen();
        Assert.Equal("together", Event.FindByGUID("bench").ActivePage.GUID);
        Hands.Reach(Event.FindByGUID("fair").Transform.Position);
        Assert.True(Hands.WaitUntil(static () => SceneObject.First<BalloonBubble>() != null));
        Play.Wait(0.5f);
        Play.Look("fair-after");

        Assert.Equal(["chapter-8"], Finish("one-more-letter"));
    }

    [PlayTest(WithGameContent = true)]
    public void Each_scene_gives_the_controls_back_and_leaves_its_building_as_it_was()
    {
        Farm.Open();
        StoryScene.IsWanted = true;
        foreach (var (quest, building, pictures) in ((string, string, string)[])[("wake-the-mill", "windmill", ""), ("tick", "clock-tower", "chapter-3"),
            ("letter-for-gorm", "smithy", ""), ("letter-for-selma", "school", ""), ("letter-for-rafael", "school", ""), ("what-bridges-eat", "old-bridge", "")])
        {
            Story.Reach(quest);
            if (Valley.All(building).Count == 0)
                Valley.Create(building);
            var entity = Valley.All(building)[0];
            var (place, parent) = (entity.Position, entity.ViewGameObject.Transform.Parent);
            Assert.Equal(pictures, string.Join(' ', Finish(quest)));
            Assert.Equal((place, parent), (entity.Position, entity.ViewGameObject.Transform.Parent));
            if (quest == "tick")
                Assert.InRange(World.OnScreen(place).X, 540, 740);
        }
    }

    static List<EntityGarbage> ObstaclesOfTheFair() => PlayerEntities.Current.GetEntities<EntityGarbage>(static garbage => IsAtFair(garbage, 7.5f));

    static bool IsAtFair(EntityBase entity, float distance) => Vector3.Distance(entity.Position, Event.FindByGUID("fair").Transform.Position) < distance;

    static List<string> Finish(string quest)
    {
        TakeReward(quest);
        return Watch(quest);
    }

    static void TakeReward(string quest)
    {
        var run = QuestManager.Current.GetActive(Story.Quest(quest));
        for (var turn = 0; !run.IsComplete; turn++)
        {
            Assert.True(turn < 20, $"{quest} pays nothing.");
            if (QuestManager.Current.IsRewardPending(run))
                QuestManager.Current.GetReward(run);
            else if (run.Active.GetObjectives().Find(static line => !line.IsComplete) is { } goal)
                StoryTests.Advance(goal);
            else
                Story.Listen();
        }
    }

    /// <summary>Watches and reads on until the quest has ended, and returns the picture stories that were shown.</summary>
    static List<string> Watch(string quest)
    {
        var shown = new List<string>();
        for (var step = 0; !Goals.IsDone(quest); step++)
        {
            Assert.True(step < 90, $"The scene of {quest} does not end. Open is {Hands.Window}.");
            Play.Wait(1);
            Play.Look($"{quest}-{step:00}");
            if (SceneObject.First<UIComicsIssue>() is { } issue)
                shown.AddOnce(issue.ObjectName);
            Pupil.Read();
        }
        Story.Listen();
        Assert.True(Hands.WaitUntil(static () => GameCamera.GetRestrictions() == GameCamera.Restrictions.None), $"{quest} keeps the controls.");
        return shown;
    }
}
