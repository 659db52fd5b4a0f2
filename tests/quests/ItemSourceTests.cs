namespace Cloverfold.Tests;

public class ItemSourceTests
{
    IPositionDefine shown;
    object shopRequest;

    void Open(int level)
    {
        Farm.Open(level);
        ExShow.OverrideShowObject((target, _, _, _, _) => shown = target);
        GUIController.CallShop += type => shopRequest = type;
    }

    void Show(ItemData item)
    {
        (shown, shopRequest) = (null, null);
        SoaringText.Hide();
        ItemSources.Show(item);
        Play.Wait(0.3f);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(1)]
    [InlineData(30)]
    public void Every_item_leads_to_a_place_or_to_the_shop_or_tells_its_level(int level)
    {
        Open(level);
        var lost = new List<string>();
        foreach (var item in ItemDatabase.EnumerateEntries())
        {
            if (!ItemSources.CanShow(item))
                continue;
            Show(item);
            var isLevelTold = SoaringText.instance.SceneObject.GetAllBelow<Text>().Exists(text => text.text.Contains("from level"));
            if (shown == null && shopRequest == null && !(SoaringText.instance.IsActive && isLevelTold && level < 30))
                lost.Add(item.ObjectName);
        }
        Assert.Equal("", string.Join(' ', lost));
    }

    [PlayTest(WithGameContent = true)]
    public void A_building_that_holds_the_finished_item_or_is_free_wins_over_a_nearer_one()
    {
        Open(10);
        Show(Farm.Good("bread"));
        Assert.Same(Valley.Type("bakery"), shopRequest);

        Farm.Give("flour", 9);
        var (near, far) = (Farm.Build("bakery"), Farm.Build("bakery"));
        GameCamera.Instance.ShowInstant(near.Position);
        Show(Farm.Good("bread"));
        Assert.Same(near, shown);
        near.jobs.SetDrop(Farm.Products(("bun", 1)));
        Show(Farm.Good("bread"));
        Assert.Same(far, shown);
        near.jobs.SetDrop(null);
        far.jobs.SetDrop(Farm.Products(("bread", 1)));
        Show(Farm.Good("bread"));
        Assert.Same(far, shown);

        // Where the content sets no scores, the nearer one is shown, although it has to be emptied first.
        far.jobs.SetDrop(null);
        near.jobs.SetDrop(Farm.Products(("bun", 1)));
        new SceneObject("Settings", typeof(ShowMeSettings));
        Show(Farm.Good("bread"));
        Assert.Same(near, shown);
    }

    [PlayTest(WithGameContent = true)]
    public void A_busy_building_wins_over_an_order_that_pays_with_its_product()
    {
        Open(16);
        var sawmill = Farm.Build("sawmill");
        while (!sawmill.jobs.IsFull)
            sawmill.jobs.AddJob(4500, Farm.Good("birdhouse").ID, 1);
        var order = ((ITaskUser)Valley.All("post-yard")[0]).GetTasks().First(static order => order != null);
        order.Tasks = [new(Farm.Good("bread"), 9)];
        order.Rewards = [new(Farm.Good("plank"), 1)];
        Farm.Give("bread", 9);
        Farm.Give("log", 1);

        Show(Farm.Good("plank"));
        Assert.Same(sawmill, shown);
    }

    [PlayTest(WithGameContent = true)]
    public void Coins_lead_to_the_orders_and_not_to_a_nearer_pile_that_holds_a_few()
    {
        Open(10);
        GameCamera.Instance.ShowInstant(Valley.All("junk-heap")[0].Position);
        Show(Farm.Good("coin"));
        Assert.Same(Valley.All("post-yard")[0], shown);
    }

    [PlayTest(WithGameContent = true)]
    public void While_all_fields_are_in_use_the_first_that_will_be_free_is_shown_with_the_wait()
    {
        Open(10);
        var fields = Valley.All("field").ConvertAll(static field => field.GetData<ComponentJobQueueData>());
        for (var i = 0; i < fields.Count; i++)
        {
            fields[i].ClaimDropAll(false);
            fields[i].AddJob(i == 2 ? 120 : 600, Farm.Good("carrot").ID, 1);
        }
        Show(Farm.Good("corn"));
        Assert.Same(fields[2].Entity, shown);
        Assert.True(Play.Shows("Corn: wait 2 min"));
        SoaringText.Hide();
        Lessons.Begin("sow corn 2", "Goal").SceneObject.GetBelow<QuestLogicUseRecipe>(true).Show();
        Assert.True(Play.Shows("Corn: wait 2 min"));

        fields[3].DoCurrentJob();
        Play.Wait(1.5f);
        Show(Farm.Good("corn"));
        Assert.Same(fields[3].Entity, shown);

        // Corn that grows already comes before a field that has to be reaped first.
        fields[0].ClearJobs();
        fields[0].AddJob(600, Farm.Good("corn").ID, 1);
        Show(Farm.Good("corn"));
        Assert.Same(fields[0].Entity, shown);
    }

    [PlayTest(WithGameContent = true)]
    public void No_way_is_offered_to_tools_that_come_back_by_themselves()
    {
        Open(10);
        Assert.Equal((false, true), (ItemSources.CanShow(Farm.Good("axe")), ItemSources.CanShow(Farm.Good("bread"))));
    }
}
