/*
 * Checks two story goals that depend on production: a lost item that turns up among harvests, and
 * a repair that waits for its price. Both tests open a game, begin a story or lesson, and then
 * change the stock or the world to see how the goal responds. BrokenFountain is the smallest
 * repairable entity the second test needs, and it reports its repair through an event.
 */
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class ProductionGoalTests
{
    [PlayTest(WithGameContent = true)]
    public void The_thimble_turns_up_once_and_only_while_Adele_looks_for_it()
    {
        Open(level: 8);
        var field = Valley.Find<EntityFarm>("field");
        // The 350 harvests bring one wheat each and must fit, or TryCollect would return false and
        // fail the helper's own check.
        PlayerItems.Current.GetStorage("barn").AdditionalBaseCapacity = 1000;
        Harvest(100);
        Assert.Equal(0, Owned("thimble"));
        Story.Begin("the-lost-thimble");
        Harvest(250);
        Assert.Equal(1, Owned("thimble"));

        void Harvest(int times)
        {
            for (var i = 0; i < times; i++)
            {
                field.jobs.SetDrop(Products(("wheat", 1)));
                Assert.True(field.TryCollect(null, false));
            }
        }
    }

    [PlayTest(WithGameContent = true)]
    public void The_repair_goal_is_ready_while_the_price_is_owned_and_ends_with_the_repair()
    {
        Open();
        // The behaviour is replaced before Valley.Create, as the cast below needs the new entity
        // to be a BrokenFountain.
        Valley.Type("fountain").SerializedBahaviour = new BrokenFountain();
        var fountain = (BrokenFountain)Valley.Create("fountain");
        var goal = Lessons.Begin("!QuestLogicRepairEntity { Target: fountain }, wait for ever").SceneObject.GetBelow<QuestLogicRepairEntity>(true);
        Play.Frames(2);
        Assert.False(goal.IsProgressReady);
        Give("plank", 2);
        Assert.True(goal.IsProgressReady);
        Pantry.Take("plank 1");
        // With one plank of two left the goal falls back to not ready, so readiness follows the
        // stock and is not kept once reached.
        Assert.False(goal.IsProgressReady || goal.IsComplete);
        fountain.Repair();
        Assert.True(goal.IsComplete);
    }

    public class BrokenFountain : EntityBase, IUnlockable
    {
        public event Action<IUnlockable> OnRepaired;

        public bool IsRepaired { get; private set; }

        public int GetUnlockLevel() => 1;

        public List<Item> GetPrice() => [new(Good("plank"), 2)];

        public void Repair()
        {
            // The flag is set before the event is raised, so a listener that reads IsRepaired
            // already sees the new state.
            IsRepaired = true;
            OnRepaired?.Invoke(this);
        }
    }
}
