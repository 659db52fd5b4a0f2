namespace Cloverfold.Tests;

public class DatabaseTests
{
    const string Crops = """
        !PlantDatabase
        explorerName: Farm/Crops
        categories:
          Fields: {}
          Fields/Meadow: { Store: shed }
          Trees: { Category: Fruit }
        defaultSettings: { Store: none }
        entries:
          Wheat: { id: 1, category: Fields, price: 5, feeds: Hay, neighbours: [ Apple, Stone ], shunned: Trees }
          Hay: { id: 2, category: Meadow, next: Wheat }
          Apple: { id: 3, category: Trees }
          RedApple: { id: 4, category: Apple }
          Stone: { id: 7 }
        """;

    [PlayTest]
    public void Entries_are_found_by_id_name_category_and_reference()
    {
        Content.Open("databases/crops.yaml", Crops);

        Assert.Equal("Hay", PlantDatabase.Get(2).ObjectName);
        Assert.Equal(5, PlantDatabase.Instance["Wheat"].price);
        Assert.Null(PlantDatabase.Get(5));
        Assert.Null(PlantDatabase.Get("Corn"));

        var database = PlantDatabase.Instance;
        Assert.Equal(["Apple", "RedApple"], Names(database.GetByCategory(Database.GetCategoryHash("Fruit"))));
        Assert.Empty(database.GetByCategory(77));
        Assert.Equal("Fruit", database.GetCategoryName(database["RedApple"].Category));
        Assert.Equal("Unknown", database.GetCategoryName(77));
        Assert.Equal("Crops", database.ExplorerDBName);
        Assert.Equal(7, database.MaxID);

        var wheat = database["Wheat"];
        Assert.Equal(2, (int)wheat.feeds);
        Assert.Same(database["Hay"], (Plant)wheat.feeds);
        Assert.Same(wheat, database["Hay"].next);
        Assert.Equal([3, 7], wheat.neighbours);
        Assert.Equal(Database.GetCategoryHash("Trees"), wheat.shunned);
        DatabaseEntry.Reference any = wheat;
        Assert.Same(wheat, any.Entry);
        Assert.Equal(-1, database["Hay"].feeds.ID);
        Assert.Equal("null", database["Hay"].feeds.ToString());
        Assert.Empty(Content.Problems);
    }

    [PlayTest]
    public void Entries_have_the_settings_of_the_nearest_category_above_them()
    {
        Content.Open("databases/crops.yaml", Crops);
        var database = PlantDatabase.Instance;

        Assert.Equal("barn", database["Wheat"].Settings.Store);
        Assert.Equal("shed", database["Hay"].Settings.Store);
        Assert.Equal("Trees", database["RedApple"].Settings.Name);
        Assert.Same(database.DefaultSettings, database["Stone"].Settings);
        Assert.Equal(-1, database["Stone"].Category);

        Assert.Equal(["Hay", "Wheat"], Names(database[database.GetSettings("Fields")]));
        Assert.Equal("Fields/Meadow/Hay", database.GetEntryPath(database["Hay"], false));
        Assert.Equal(["RedApple"], Names(database.GetChildren(database["Apple"])));
        Assert.Equal(["Fields", "Trees", "Stone"], database.EnumerateChildFolders(0).Select(folder => folder.m_Name));
        Assert.Equal(["Fields", "Default"], database.EnumerateParentSettings(database.GetSettings("Meadow")).Select(settings => settings.Name));
    }

    [PlayTest]
    public void A_bad_entry_is_told_with_its_line_and_left_out()
    {
        Content.Open("databases/crops.yaml", """
            !PlantDatabase
            categories: { Fields: {} }
            entries:
              Wheat: { id: 1 }
              Corn: { id: 1 }
              Flax: { category: Fields }
              Rye: { id: 4, category: Feilds }
              Oats: { id: 5, price: -1 }
              Hay: { id: 5000 }
              Hop: { id: 6, next: Corn, feeds: Wheet }
            """);

        Assert.Equal(["Wheat", "Hop"], Names(PlantDatabase.Instance));
        Assert.True(PlantDatabase.Get("Hop").next == null);
        Assert.Equal(["10", "5", "6", "7", "9"], new SortedSet<string>(Content.Problems.Select(static problem => problem.Split(':')[1])));
        Assert.Contains("Wheat", Content.Told.Split('\n').First(static problem => problem.Contains("Wheet")));
    }

    [PlayTest]
    public void A_downloaded_package_adds_entries_and_takes_them_away()
    {
        Content.Open(
            "catalogue.yaml", "!ContentCatalogue\nremote: [ winter ]\nlabels: { winter: [ winter/* ] }\n",
            "databases/crops.yaml", Crops,
            "winter/crops.yaml", "!PlantDatabase\nexternalPackageKey: winter\nentries:\n  Snowdrop: { id: 1, next: IceBerry }\n  IceBerry: { id: 2 }\n");
        var changes = 0;
        Assert.Null(PlantDatabase.Get("Snowdrop"));
        PlantDatabase.OnRegisteredChanged += () => changes++;

        var package = ContentStore.LoadAll<EngineObject>("winter");
        Play.Frames(5);

        var berry = PlantDatabase.Get("Snowdrop").next;
        Assert.Equal(2, berry.LocalID);
        Assert.Same(berry, PlantDatabase.Instance[berry.ID]);
        Assert.Equal("Hay", PlantDatabase.Get(2).ObjectName);
        Assert.Equal("barn", PlantDatabase.Get("Wheat").Settings.Store);

        int id = berry.ID;
        package.Release();
        Assert.Null(PlantDatabase.Get(id));
        Assert.True(berry == null);
        Assert.Equal(2, changes);
    }

    [PlayTest]
    public void Old_ids_reach_the_entry_that_took_their_place()
    {
        Content.Open("databases/crops.yaml", Crops, "databases/old.yaml", """
            !DatabaseRedirector
            redirections: [ { DatabaseType: crops, Entries: [ 50 1, 50 2, 3 4 ] } ]
            """);
        var redirector = AssetStore.Load<DatabaseRedirector>("databases/old");
        var log = new List<string>();
        EngineLog.Written += (text, _, _) => log.Add(text);
        redirector.Register();
        Plant.Reference saved = 50, apple = 3;

        Assert.Equal(2, (int)saved);
        Assert.Equal("Hay", PlantDatabase.Get(50).ObjectName);
        Assert.Equal("RedApple", apple.Entry.ObjectName);
        Assert.Equal(["Entry 50 is already redirected to 2"], log);

        redirector.Unregister();
        Assert.Null(saved.Entry);
        Assert.Equal("Apple", apple.Entry.ObjectName);
    }

    static List<string> Names(IEnumerable<DatabaseEntry> entries) => [.. entries.Select(static entry => entry.ObjectName)];
}
