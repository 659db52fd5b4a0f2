/*
 * Checks the production queue of a building: the timing of its jobs, its slots, its finished
 * products and the way these are claimed into storage. Most tests take a new bakery from
 * OpenBakery, add jobs or set products directly, move the clock with Skip and compare the text
 * from Waiting. A player starts with 10 gems and a bakery with 3 slots, on which several expected
 * numbers rest. Tests that reopen the valley read the queue through Bakery afterwards.
 */
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class JobQueueTests
{
    static ComponentJobQueueData OpenBakery()
    {
        Open();
        return Build("bakery").jobs;
    }

    /// <summary>
    /// Looks the building up at each read, so that after a reopen the loaded queue is seen and not
    /// the one held before.
    /// </summary>
    static ComponentJobQueueData Bakery => Valley.Find<EntityProducer>("bakery").jobs;

    [PlayTest(WithGameContent = true)]
    public void Jobs_run_one_after_the_other_and_end_in_order()
    {
        var queue = OpenBakery();
        var events = new List<string>();
        queue.OnProduceEnqueue += (_, job) => events.Add($"queued {job.AsItem}");
        queue.OnProduceBegin += (_, job, inQueue) => events.Add($"begin {job.AsItem} {inQueue}");
        queue.OnProduceFinish += (_, job) => events.Add($"finish {job.AsItem}");
        queue.OnDropUpdate += _ => events.Add("drop");
        var start = Clocks.time;

        queue.AddJob(60, Good("bread").ID, 1);
        Skip(10);
        var second = queue.AddJob(30, Good("bun").ID, 2);
        // The second job waits for the first: it ends at 60 + 30 = 90, not at 10 + 30 = 40.
        Assert.Equal((start + 90, EntityState.PRODUCE), (second.endingTime, queue.Entity.CurrentEntityState));
        Skip(100);

        // The flag of "begin" is False for a job that starts at once on an idle building and True
        // for one that had to wait.
        Assert.Equal(["queued bread", "begin bread False", "queued bun", "finish bread", "drop", "begin bun True", "finish bun", "drop"], events);
        Assert.Equal(("bread x1, bun x2", EntityState.NONE), (Waiting(queue), queue.Entity.CurrentEntityState));
    }

    /// <summary>
    /// The cases are a short absence, a whole year, and a clock that was set back by a day, where
    /// no job may be finished or lost.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData(100, "bread x1", 2)]
    [InlineData(365 * 86400, "bread x1, bun x1, bread x1", 0)]
    [InlineData(-86400, "", 3)]
    public void Jobs_products_and_slots_survive_any_time_away(int secondsAway, string waiting, int jobsLeft)
    {
        var queue = OpenBakery();
        foreach (var good in (string[])["bread", "bun", "bread"])
            queue.AddJob(Good(good));
        queue.SlotPurchase(free: true);

        // Only the clock moves here, without the update that Skip asks for, so loading has to
        // catch up by itself.
        FrameTime.UtcNow += TimeSpan.FromSeconds(secondsAway);
        Valley.Reopen();

        Assert.Equal((waiting, jobsLeft, 4), (Waiting(Bakery), Bakery.jobs.Count, Bakery.queueSlots));
        // A job that is added now starts when the last saved one ends.
        var lastEnd = jobsLeft == 0 ? Clocks.time : Bakery.jobs.ToArray()[^1].endingTime;
        Assert.Equal(lastEnd + 10, Bakery.AddJob(10).endingTime);
    }

    [PlayTest(WithGameContent = true)]
    public void A_saved_product_that_no_longer_exists_is_kept_and_blocks_nothing()
    {
        var queue = OpenBakery();
        // The first product has an unknown id, the second lacks its count and is read as 1, and 9
        // slots are more than a bakery can have.
        var saved = $$"""{"dr":[{"i":98765,"c":2},{"i":{{Good("bread").ID}}}],"s":9}""";

        queue.Deserialize(JsonObject.FromJson(saved));

        // The unknown product is written out again, while the slots are cut to 6.
        Assert.Contains("98765", queue.Serialize().ToJson());
        Assert.Equal(6, queue.queueSlots);
        Assert.True(queue.ClaimDropAll(true));
        Assert.Equal((1, false), (Owned("bread"), queue.GotDrop()));

        queue.Deserialize(JsonObject.FromJson(saved));
        // The first claim removes the unknown product without giving anything, the second brings
        // the bread.
        Assert.True(queue.ClaimDrop(false) && queue.ClaimDrop(false));
        Assert.Equal((2, false), (Owned("bread"), queue.GotDrop()));
    }

    [PlayTest(WithGameContent = true)]
    public void A_clock_that_is_set_back_makes_no_job_longer_than_its_length()
    {
        var queue = OpenBakery();
        queue.AddJob(600, Good("bread").ID, 1);
        queue.AddJob(100, Good("flour").ID, 1);

        Skip(-86400);
        // Without a correction the timer would show a day more than the 600 seconds of the job.
        Assert.InRange(queue.Timer, 599, 600);

        Player.Current.Save(true);
        Valley.StartAgain(FrameTime.UtcNow.AddYears(-1));
        Skip(650);
        // After 650 seconds the first job of 600 is over; the second needs 600 + 100 = 700, which
        // the next Skip reaches.
        Assert.Equal("bread x1", Waiting(Bakery));
        Skip(50);
        Assert.Equal("bread x1, flour x1", Waiting(Bakery));
    }

    [PlayTest(WithGameContent = true)]
    public void A_speed_up_moves_all_jobs_but_finishes_only_the_running_one()
    {
        var queue = OpenBakery();
        queue.AddJob(50, Good("bread").ID, 1);
        queue.AddJob(20000, Good("bun").ID, 1);

        queue.SpeedUpSeconds(10);
        Assert.Equal(40, queue.Timer);
        queue.SpeedUpSeconds(1000);
        // Only 40 of the 1000 seconds were needed. The rest is not passed on, so the next job
        // starts with its full length.
        Assert.Equal(("bread x1", 20000), (Waiting(queue), queue.Timer));

        // Finishing this job costs 24 gems. With 10 the call fails and takes nothing; with 14 more
        // it succeeds and leaves 0.
        Assert.False(queue.SpeedUp());
        Assert.Equal((10, 20000), (Owned("gem"), queue.Timer));
        Give("gem", 14);
        Assert.True(queue.SpeedUp());
        Assert.Equal((0, "bread x1, bun x1"), (Owned("gem"), Waiting(queue)));
    }

    [PlayTest(WithGameContent = true)]
    public void Slots_cost_ten_twenty_and_thirty_gems_and_are_added_only_when_paid()
    {
        var queue = OpenBakery();
        queue.SlotPurchase(false);
        queue.SlotPurchase(false);
        // The first call spends the 10 gems on slot 4, the second finds none left and changes
        // nothing.
        Assert.Equal((4, 0), ((int)queue.queueSlots, Owned("gem")));

        Give("gem", 100);
        // Slots 5 and 6 cost 20 and 30, leaving 50 of 100. The third call fails because 6 slots
        // are the limit, not for want of gems.
        Assert.Equal([true, true, false], [queue.SlotPurchase(false), queue.SlotPurchase(false), queue.SlotPurchase(false)]);
        Assert.Equal((6, 50), ((int)queue.queueSlots, Owned("gem")));
    }

    [PlayTest(WithGameContent = true)]
    public void Every_bonus_offer_is_whole_and_is_withdrawn_when_its_time_is_over()
    {
        var queue = OpenBakery();
        (queue.UseBonusTime, queue.BonusTime, queue.Bonus) = (true, 30, new Item(Good("bun"), 2));
        queue.OnInit();
        var ends = 0;
        queue.OnBonusEnd = () => ends++;
        queue.AddJob(Good("bread"));
        queue.DoCurrentJob();
        // Takes the products unit by unit until nothing is left, which brings the first 2 buns to
        // the player.
        while (queue.ClaimDrop(one: true)) { }

        queue.AddJob(Good("bread"));
        queue.DoCurrentJob();
        // The new offer has 2 buns again, though the claims have used up the first one.
        Assert.Equal("bread x1, bun x2", Waiting(queue));
        Skip(30);

        // The second bonus is gone while the bread stays, and the player still owns just the 2
        // buns of the first offer.
        Assert.Equal(("bread x1", 1, 2), (Waiting(queue), ends, Owned("bun")));
    }

    [PlayTest(WithGameContent = true)]
    public void A_claim_takes_one_unit_one_product_or_all_of_an_item()
    {
        var queue = OpenBakery();
        (bool One, bool ByType, string Left)[] cases =
        [
            (true, true, "bread x1, bun x2, bread x4"),
            (false, false, "bun x2, bread x4"),
            (false, true, "bun x2"),
        ];
        foreach (var (one, byType, left) in cases)
        {
            // Fills the queue anew for each case. A claim of one unit ignores the flag for the
            // whole type.
            queue.SetDrop(Products(("bread", 2), ("bun", 2), ("bread", 4)));
            Assert.True(queue.ClaimDrop(queue.drop[0], one, DisplayType.Normal, byType, true, ProcessMethod.Reject));
            Assert.Equal(left, Waiting(queue));
        }
        // One unit, then one product of 2, then both breads with 2 + 4.
        Assert.Equal(1 + 2 + 6, Owned("bread"));

        // A listener can forbid a single claim, but ClaimDropAll goes through all the same.
        queue.OnTryClaim += (ComponentJobQueueData _, ref bool canClaim) => canClaim = false;
        Assert.False(queue.ClaimDrop(false));
        Assert.True(queue.ClaimDropAll(true, new() { [Good("bun")] = 2.25f }));
        // With 2.25 passed for buns, the 2 that were left arrive as a whole number, 4.
        Assert.Equal(4, Owned("bun"));
    }

    /// <summary>
    /// With room for 4, a claim of all or nothing refuses the 8 units and offers an upgrade.
    /// Otherwise 2 breads go in, the 5 buns do not fit, and the claim stops there, so the last
    /// bread stays as well.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData(true, "bread x2, bun x5, bread x1", 0, 1)]
    [InlineData(false, "bun x5, bread x1", 2, 0)]
    public void What_does_not_fit_into_the_barn_stays_on_the_building(bool onlyAll, string left, int claimed, int upgradeOffers)
    {
        var queue = OpenBakery();
        var offers = 0;
        PlayerItems.Storage.OnUpgradeRequested += _ => offers++;
        FillBarn(roomLeft: 4);
        queue.SetDrop(Products(("bread", 2), ("bun", 5), ("bread", 1)));

        queue.ClaimDropAll(onlyAll);

        Assert.Equal((left, claimed, upgradeOffers), (Waiting(queue), Owned("bread"), offers));
    }

    [PlayTest(WithGameContent = true)]
    public void The_storage_that_holds_all_products_back_is_offered_to_be_enlarged()
    {
        var queue = OpenBakery();
        var offered = "";
        PlayerItems.Storage.OnUpgradeRequested += storage => offered += storage.StorageName;
        Give("brick", 40);
        queue.SetDrop(Products(("bread", 1), ("brick", 1)));

        Assert.False(queue.ClaimDropAll(true));
        // The names are strung together, so a second offer, or one for the barn, would show here.
        Assert.Equal("shed", offered);
    }

    [PlayTest(WithGameContent = true)]
    public void An_item_knows_its_producer_and_whether_the_player_owns_one()
    {
        Open();
        Assert.Equal(Valley.Type("windmill"), ComponentJobQueue.GetProducerGlobal(Good("flour").ID));
        Assert.Equal(Valley.Type("windmill"), ItemDescription.GetParentEntry(Good("flour").ID));
        // An item that no building makes is Unknown; one whose building the player lacks is
        // Unavailable.
        Assert.Equal(ComponentJobQueue.ProduceableResult.Unknown, ComponentJobQueue.IsProduceable(Good("gem")));
        Assert.Equal(ComponentJobQueue.ProduceableResult.Unavailable, ComponentJobQueue.IsProduceable(Good("butter")));

        Build("dairy");
        Valley.Reload();
        Assert.Equal(ComponentJobQueue.ProduceableResult.Available, ComponentJobQueue.IsProduceable(Good("butter")));

        Valley.Find("dairy").Destroy();
        Assert.Equal(ComponentJobQueue.ProduceableResult.Unavailable, ComponentJobQueue.IsProduceable(Good("butter")));
    }

    [PlayTest(WithGameContent = true)]
    public void The_next_field_grows_the_same_crop_or_the_next_one_by_id()
    {
        Open();
        var fields = Valley.All("field");
        List<ItemData> crops = [Good("wheat"), Good("corn"), Good("carrot"), Good("hay"), Good("flax")];
        // The numbers below are positions in the order of ids, not in the list above.
        crops.Sort((a, b) => a.ID.CompareTo(b.ID));
        foreach (var (field, crop) in (ValueTuple<int, int>[])[(0, 2), (1, 1), (2, 3), (3, 0)])
            fields[field].GetData<ComponentJobQueueData>().AddJob(crops[crop]);

        // Field 0 grows crop 2 but never names itself, so a search for 2 goes on to crop 3 on
        // field 2. Crop 4 grows nowhere, and the search starts over at crop 0 on field 3.
        foreach (var (crop, expected) in (ValueTuple<int, int>[])[(1, 1), (2, 2), (4, 3)])
            Assert.Same(fields[expected], fields[0].GetNextByCategory(true, crops[crop].ID));
    }
}
