/*
 * Harvests one field 100 times before a story begins and 250 times after it, to show that the
 * quest's item drops only during the quest and then a single time.
 */
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class RandomDropTests
{
    [PlayTest(WithGameContent = true)]
    public void The_thimble_turns_up_once_and_only_while_Adele_looks_for_it()
    {
        Open(level: 8);
        var field = Valley.Find<EntityFarm>("field");
        // Room for the 350 wheat that both harvests bring.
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
}
