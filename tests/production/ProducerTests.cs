/*
 * Plays rounds of production on fields, workshops and houses in a running game and reads the
 * result from the stock, the job queues and the pictures on the map. A test calls Open first and
 * then changes that world through helpers such as Valley, Build, Give and Skip. Skip lets job time
 * pass, while Play.Wait gives the view time to follow, so a look at a picture comes after a wait.
 * After Valley.Reopen the tests look their entities up again instead of using older references.
 */
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class ProducerTests
{
    /// <summary>
    /// Demands an active object, so a field that only hides its plants gives no sprite name, even
    /// if the painter still holds the last one.
    /// </summary>
    static string PlantsOf(EntityBase field) =>
        field.ViewObjectTransform.Find("Picture/Crop/Plants").SceneObject is { ActiveSelf: true } plants ? plants.Get<SpritePainter>().Sprite.ObjectName : "";

    [PlayTest(WithGameContent = true)]
    public void A_new_game_has_ripe_wheat_that_can_be_harvested_only_once()
    {
        Open();
        Assert.All(Valley.All("field"), field => Assert.Equal("field-wheat-ripe", PlantsOf(field)));

        Valley.Find<EntityFarm>("field").TryCollect(null, false);
        Valley.Reopen();

        // The harvested field stays bare across the reopening while the other three keep their
        // crop, and one harvest is worth three wheat. The field built afterwards is not ready, so
        // ripe wheat comes with the new game and not with a new field.
        Assert.Equal(["", "field-wheat-ripe", "field-wheat-ripe", "field-wheat-ripe"], Valley.All("field").ConvertAll(PlantsOf));
        Assert.Equal(3, Owned("wheat"));
        Assert.False(Build("field").IsReady());
    }

    [PlayTest(WithGameContent = true)]
    public void A_crop_is_seen_to_grow_also_across_a_restart()
    {
        Open(level: 3);
        var field = Valley.Find<EntityFarm>("field");
        field.TryCollect(null, false);
        field.StartJob(Good("corn"));

        // The looks come at about 0, 30, 60, 90 and 120 seconds, so corn is seen young twice
        // before it is ripe. Each round finds the field again, because the reopening after the
        // sprouts must not leave the check on an old reference.
        foreach (var picture in (string[])["field-sown", "field-sprouts", "field-corn-young", "field-corn-young", "field-corn-ripe"])
        {
            Play.Wait(0.5f);
            Assert.Equal(picture, PlantsOf(Valley.Find("field")));
            Skip(30);
            if (picture == "field-sprouts")
                Valley.Reopen();
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_job_that_cannot_start_takes_no_ingredients()
    {
        Open(level: 2);
        var bakery = Build("bakery");
        Give("flour", 9);
        // The full queue has to be the only obstacle: nine flour would do for bread, which takes
        // two.
        while (!bakery.jobs.IsFull)
            bakery.jobs.AddJob(600);

        Assert.False(bakery.StartJob(Good("bread")));
        Assert.Equal(9, Owned("flour"));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void Missing_ingredients_start_the_job_only_when_the_player_buys_them(bool accepts)
    {
        Open(level: 2);
        var bakery = Build("bakery");
        Give("flour", 1);
        Action answer = null;
        Payment.OnConfirmationRequested += (_, accept, decline, _, _) => answer = accepts ? accept : decline;

        // StartJob returns false even if the player accepts later, because the job then starts
        // from the callback. Bread needs two flour and one is there, so nothing may change before
        // the answer.
        Assert.False(bakery.StartJob(Good("bread")));
        Assert.Equal((1, false), (Owned("flour"), bakery.IsWorking()));
        answer();

        // Accepting uses the owned flour together with the bought one and costs some of the ten
        // starting gems; declining leaves one flour and the gems as they were.
        Assert.Equal((accepts ? 0 : 1, accepts, accepts), (Owned("flour"), bakery.IsWorking(), Owned("gem") < 10));
    }

    [PlayTest(WithGameContent = true)]
    public void Ingredients_come_back_when_the_queue_has_filled_while_the_player_bought_the_missing_ones()
    {
        Open(level: 2);
        var bakery = Build("bakery");
        Give("flour", 1);
        Action buy = null;
        Payment.OnConfirmationRequested += (_, accept, _, _, _) => buy = accept;
        bakery.StartJob(Good("bread"));
        while (!bakery.jobs.IsFull)
            bakery.jobs.AddJob(600);

        buy();

        // One flour was owned and one was bought. As no slot is left for the bread, both must end
        // up in the stock.
        Assert.Equal(2, Owned("flour"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_house_works_by_itself_once_it_is_complete()
    {
        Open();
        var cottage = Valley.Find<EntityHouse>("cottage");
        Skip(3 * 3600);
        Valley.Tap(cottage);
        Assert.Empty(WindowBase.Opened);
        Assert.Equal((20, true), (Owned("coin"), cottage.IsWorking()));

        var site = (EntityHouse)EntityBase.Create(Valley.Type("beehive"), new(-8.5f, 0, 7.5f), isComplete: false);
        // These frames give an unfinished beehive the chance to start by mistake. Afterwards
        // isComplete is set before OnBuild, the call after which work is expected.
        Play.Frames(5);
        Assert.False(site.IsWorking());
        site.isComplete = true;
        site.OnBuild();
        Assert.True(site.IsWorking());
    }

    [PlayTest(WithGameContent = true)]
    public void A_workshop_is_seen_to_rest_to_work_and_to_have_something_ready()
    {
        Open(level: 2);
        var bakery = Build("bakery");
        Valley.Show(bakery);
        Assert.Equal("dozes", Look());

        // Bread takes 90 seconds and the bun 240, one after the other. The first skip therefore
        // finishes only the bread and leaves the smoke, and the second finishes the bun and ends
        // it.
        bakery.jobs.AddJob(Good("bread"));
        bakery.jobs.AddJob(Good("bun"));
        Assert.Equal("smokes", Look());
        Skip(90);
        Assert.Equal("smokes, bubble bread, shelf bread", Look());
        Skip(240);
        Assert.Equal("bubble bread, shelf bread, shelf bun", Look());
        bakery.jobs.ClaimDrop(false);
        Assert.Equal("bubble bun, shelf bun", Look());
        bakery.TryCollect(null, false);
        Assert.Equal("dozes", Look());

        string Look()
        {
            Play.Wait(2.5f);
            var (seen, view) = (new List<string>(), bakery.ViewGameObject);
            if (view.Transform.Find("Picture/Smoke/smoke").SceneObject.Get<Particles>().Rate > 0)
                seen.Add("smokes");
            foreach (var bubble in bakery.BubbleNode.SceneObject.GetAllBelow<Bubble>())
                if (bubble is not BubblePile)
                    seen.Add(bubble is BubbleIcon icon ? $"bubble {icon.GetSprite().ObjectName}" : "dozes");
            var shelf = view.GetAllBelow<TableItem>().ConvertAll(place => $"shelf {place.Drop.AsItem}");
            // Sorting keeps the expected text independent of the order in which the shelf places
            // are found.
            shelf.Sort();
            Play.Look(string.Join(' ', seen));
            return string.Join(", ", [.. seen, .. shelf]);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_collect_gives_the_extra_drop_only_when_it_succeeds()
    {
        Open();
        var field = Valley.Find<EntityFarm>("field");
        (field.Mode, field.ExtraDropData) = (EntityProducer.ExtraDropMode.Item, Good("nail").ID);
        var shown = new List<string>();
        PlayerItems.Current.ItemUpdatedEventEnd += (id, _, _, _, _) => shown.Add(ItemDatabase.Get(id).ObjectName);
        FillBarn(roomLeft: 2);

        Assert.False(field.TryCollect(null, false));
        PlayerItems.Current.RemoveItem(Good("hay"), 1, null);
        // Filling the barn and removing one hay account for the two entries, so the refused
        // collect has added nothing. With three places free the three wheat fit, and only then
        // does the nail follow.
        Assert.Equal(["hay", "hay"], shown);
        Assert.True(field.TryCollect(null, false));

        Assert.Equal(["hay", "hay", "wheat", "star", "nail"], shown);
    }

    [PlayTest(WithGameContent = true)]
    public void The_last_seed_is_sown_for_free_only_while_no_field_has_any()
    {
        Open(level: 3);
        Good("corn").TagMask |= 1 << Array.IndexOf(ItemDatabase.Instance.Tags, "Seeds");
        var fields = Valley.All("field").ConvertAll(field => (EntityFarm)field);
        var recipe = new ItemCraftData { Item = new(Good("corn"), 3), Components = [new(Good("corn"), 1)], Time = 60 };
        fields.ForEach(field => field.jobs.ClearDrop());

        Assert.True(fields[0].StartJob(recipe, false));
        // No corn is in stock, and the corn on fields[0] counts both while it grows and while it
        // stands ripe, so a second free sowing is refused until it is collected.
        Assert.False(fields[1].CanStart(recipe));
        Skip(60);
        Assert.False(fields[1].CanStart(recipe));
        fields[0].TryCollect(null, false);

        Assert.True(EntityFarm.IsLastSeed(new Item(Good("corn"), 3)));
        Assert.True(fields[1].StartJob(recipe, false));
        // Three corn were collected and this sowing paid its one seed, which leaves two.
        Assert.Equal(2, Owned("corn"));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("EntityFarmViewResourcesPrefab", "AssetRef: things/bench, ItemList: [ wheat ]", "AssetRef: things/well, ItemList: [ corn, carrot ]")]
    [InlineData("EntityFarmViewAddressablePrefab", "AssetRef: things/bench, Item: wheat", "AssetRef: things/well, Item: carrot")]
    public void A_field_can_show_a_model_of_its_own_for_each_crop(string view, string wheat, string carrot)
    {
        Open(level: 5);
        var field = Build("field");
        var models = Lessons.Template($"{view}: {{ PrefabParent: ., PrefabLinks: [ {{ {wheat} }}, {{ {carrot} }} ] }}").Clone(null);
        ((IEntityView)models.Get<EntityFarmView>()).Init(field, field.EntityData);
        string Shown()
        {
            Play.Wait(0.5f);
            return string.Join(' ', models.GetAllBelow<MapObject>().ConvertAll(static model => model.SceneObject.ObjectName));
        }
        Assert.Equal("", Shown());
        foreach (var (crop, model) in ((string, string)[])[("wheat", "bench"), ("carrot", "well"), ("strawberry", "")])
        {
            field.jobs.AddJob(Good(crop));
            Assert.Equal(model, Shown());
            // Finishing the job turns the crop into a ready product, and its model must stay until
            // ClearDrop empties the field. Strawberry has no link in either data row and so shows
            // no model.
            field.jobs.DoCurrentJob();
            Assert.Equal(model, Shown());
            field.jobs.ClearDrop();
        }
    }
}
