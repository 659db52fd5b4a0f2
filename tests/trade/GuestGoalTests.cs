using static Cloverfold.Tests.Gate;

namespace Cloverfold.Tests;

public class GuestGoalTests
{
    [PlayTest(WithGameContent = true)]
    public void Only_served_guests_count_and_without_timeouts_the_same_guest_asks_again()
    {
        Open();
        var lesson = Lessons.Begin("!QuestLogicCompleteTasks { Target: guests, Count: 3, IgnoreTimeouts: true }");
        var goal = (QuestLogicCompleteTasks)lesson.Stages[0];
        var guest = Guests[0];
        Guests[1].TryRejectQuest();
        Tasks.Current.QuestComplete(Tasks.Current.AddQuest(TaskDatabase.Get("post")));
        for (var served = 0; served < 3; served++)
        {
            Assert.Equal(served, goal.Progress);
            Assert.True(guest.IsWaitingForQuest);
            foreach (var asking in EntityCustomer.Customers.FindAll(static one => one.HasWish))
                PlayerItems.Current.RemoveItem(asking.Quest.Tasks[0].Data, PlayerItems.Current.ItemCount(asking.Quest.Tasks[0].Data));
            Assert.False(goal.IsProgressReady);
            GiveGoodsFor(guest);
            Assert.True(goal.IsProgressReady);
            guest.TryCompleteQuest();
            Play.Wait(0.5f);
        }
        Assert.False(lesson.IsPlaying());
        Assert.Equal(EntityState.MOVE_OUT, guest.CurrentEntityState);
    }

    [PlayTest(WithGameContent = true)]
    public void A_queue_shows_one_character_at_a_time_also_when_it_is_resumed()
    {
        const string Queue = "!QuestFeedMobsQueue { MobQueue: [ marta, otto ], Position: -8 0 6 }";
        Open();
        var lesson = Lessons.Begin(Queue);
        Assert.Equal("marta", Present());
        Guests[0].TryCompleteQuest();
        Assert.Equal("otto", Present());
        var saved = ((QuestLogic)lesson.Stages[0]).Serialize();
        EngineObject.DestroyNow(lesson.SceneObject);

        lesson = Lessons.Make(Queue);
        ((QuestLogic)lesson.Stages[0]).Deserialize(saved);
        lesson.Begin();
        Assert.Equal("otto", Present());
        Guests[0].TryCompleteQuest();
        Play.Frames(2);
        Assert.Equal("", Present());
        Assert.False(lesson.IsPlaying());

        static string Present() => string.Join(' ', PlayerEntities.Current.GetEntities(static one => one.name is "marta" or "otto").ConvertAll(static one => one.name));
    }
}
