namespace Cloverfold.Tests;

public class PileTests
{
    public sealed class Level : PileData
    {
        public int screws;
    }

    public sealed class Difficulty : PileAspect
    {
        PileEntry entry;

        public override PileEntry Entry => entry;
        public int Value { get; private set; }

        public override bool TryInitialize(PileEntry entry)
        {
            this.entry = entry;
            Value = entry.Get<Level>()?.screws * 10 ?? 0;
            return Value > 0;
        }

        public override IEnumerable<(Type, DataRequirement)> GetUsedDataTypes() => [(typeof(Level), DataRequirement.ForAllElements)];
    }

    public sealed class Book : DataAsset
    {
        public PileRef<Level> first;
        public PileRef<Difficulty> hard;
    }

    const string Levels = """
        !Pile
        inherited:
          tower: [ !PileCategoryData { category: Clock } ]
        renamed: { top: roof }
        settings: [ !PileCategorySettings { categories: [ Garden, Clock ] } ]
        entries:
          tower/door: [ !Level { screws: 4 }, !LegacyIDData { ID: 7 } ]
          gate: [ !Level { screws: 2 }, !PileCategoryData { category: Garden } ]
          tower: [ !Level { screws: 3 } ]
          tower/top: [ !Level { screws: 9 }, !LegacyIDData { ID: 8 } ]
          tower/door/lock: []
        """;

    [PlayTest]
    public void Entries_of_piles_are_found_and_share_what_their_folder_hands_down()
    {
        Content.Open("databases/levels.yaml", Levels, "book.yaml", "!Book\nfirst: levels gate\nhard: levels roof\n");
        var pile = AssetStore.Load<Pile>("databases/levels");

        Assert.Equal(["gate", "tower", "tower/door", "tower/door/lock", "tower/top"], pile.Select(static entry => entry.PathWithName));
        Assert.Equal(["door", "lock", "top"], pile.FindChildren("tower").Select(static entry => entry.Name));
        Assert.Equal(["door", "tower"], pile.GetByName("lock").FindParents().Select(static entry => entry.Name));
        var shared = pile.GetByName("lock").Get<PileCategoryData>();
        Assert.Equal(4, pile.FindEntriesWith(shared).ToList().Count);
        Assert.True(shared.IsCategory("Clock"));
        Assert.Equal("Clock", shared.DataSettings.GetCategoryName(shared.Category));
        Assert.Equal(2, Pile.GetAllData<PileCategoryData>().ToList().Count);

        Assert.Equal(9, Pile.GetData<Level>(8).screws);
        Assert.Equal([20, 30, 40, 90], Pile.GetAllAspects<Difficulty>().Select(static aspect => aspect.Value));
        var book = AssetStore.Load<Book>("book");
        Assert.Equal(2, book.first.Data.screws);
        Assert.Equal("top", book.hard.Entry.Name);
        Assert.Equal(90, book.hard.Data.Value);
        Assert.Empty(Content.Problems);
    }

    [PlayTest]
    public void Replaced_entries_of_piles_lead_to_the_new_ones()
    {
        Content.Open("databases/levels.yaml", Levels, "databases/old.yaml",
            "!DatabaseRedirector\nkeyRedirections: [ { Entries: [ { From: levels door, To: levels roof }, { From: levels gate, To: levels gone } ] } ]\n");
        var redirector = AssetStore.Load<DatabaseRedirector>("databases/old");
        var door = AssetStore.Load<Pile>("databases/levels").GetByName("door");
        Assert.Same(door, Pile.Get(door.Key));

        redirector.Register();

        Assert.Equal("top", Pile.Get(door.Key).Name);
        Assert.Same(door, Pile.Get(door.Key, ignoreRedirect: true));
        Assert.Equal(9, Pile.GetData<Level>(7).screws);
        Assert.Equal(4, Pile.GetData<Level>(7, ignoreRedirect: true).screws);
        Assert.Equal("gate", Pile.Get(PileUtilities.GetFullKey("gate", "levels")).Name);
        Assert.DoesNotContain(door.Get<Level>(), Pile.GetAllData<Level>());

        redirector.Unregister();
        Assert.Same(door, Pile.Get(door.Key));

        // An entry that somebody still holds keeps its views when its pile leaves the store.
        Pile.UnRegister(AssetStore.Load<Pile>("databases/levels"));
        Assert.Equal(40, Pile.GetAspect<Difficulty>(door).Value);
    }

    [PlayTest]
    public void A_replaced_entry_stands_for_the_new_one_until_the_redirection_ends()
    {
        Content.Open("databases/levels.yaml", Levels);
        var pile = AssetStore.Load<Pile>("databases/levels");
        PileEntry door = pile.GetByName("door"), top = pile.GetByName("top"), gate = pile.GetByName("gate");
        Pile.RedirectAdd(this, [(door.Key, top.Key), (top.Key, gate.Key)]);
        Assert.Equal((top, door), (Pile.Get(door.Key), Pile.Get(door.Key, ignoreRedirect: true)));
        Assert.Equal((9, 4), (Pile.GetData<Level>(7).screws, Pile.GetData<Level>(7, ignoreRedirect: true).screws));
        Assert.Equal([2, 3], Pile.GetAllData<Level>().Select(static level => level.screws));
        // Its view is that of the last one that has replaced it.
        Assert.Equal((20, 40), (Pile.GetAspect<Difficulty>(door).Value, Pile.GetAspect<Difficulty>(door, ignoreRedirect: true).Value));

        Pile.RedirectRemove(this);
        Assert.Equal((door, 40), (Pile.Get(door.Key), Pile.GetAspect<Difficulty>(door).Value));
        // The new entry is in a pile that has not been loaded.
        Pile.RedirectAdd(this, [(door.Key, "0123456789")]);
        Assert.Equal((door, 40), (Pile.Get(door.Key), Pile.GetAspect<Difficulty>(door).Value));
    }

    [PlayTest]
    public void Blocks_and_components_tie_entries_to_texts_pictures_and_other_entries()
    {
        const string picture = """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8"/></svg>""";
        Content.Open("sheaf.svg", picture, "loaf.svg", picture, "dough.yaml", "Puppet: {}",
            "databases/crops.yaml", """
            !PlantDatabase
            entries:
              Hay: { id: 1 }
              Wheat:
                id: 2
                icon: sheaf
                databaseComponents: [ !EntryReferenceComponent { entry: PlantDatabase/Hay }, !EntryReferenceComponent { entry: PlantDatabase/Wheat } ]
            """,
            "databases/shelf.yaml", """
            !Pile
            entries:
              bread:
                - !PileTitleData { Text: bread }
                - !PileDescriptionData { Text: bread_info }
                - !PileDatabaseData { entries: [ PlantDatabase/Wheat ] }
                - !PileAssetData { Assets: [ loaf ] }
              bun: [ !PileDatabaseData {}, !PileIconData { icon: loaf }, !SkeletonMarkerObjectData { _object: dough } ]
            """);
        var shelf = AssetStore.Load<Pile>("databases/shelf");
        var (bread, wheat, loaf) = (shelf.GetByName("bread"), PlantDatabase.Get("Wheat"), AssetStore.Load<Sprite>("loaf"));
        Assert.Equal("", Content.Told);
        Assert.Equal("#!#bread#!# #!#bread_info#!#", $"{bread.Get<PileTitleData>().Text} {bread.Get<PileDescriptionData>().Text}");
        Assert.Equal((wheat.Icon, loaf, loaf), (bread.GetIcon(), shelf.GetByName("bun").GetIcon(), bread.Get<PileAssetData>().Assets[0]));
        Assert.Equal("sheaf", bread.GetIcon().ObjectName);
        var dough = shelf.GetByName("bun").Get<PileGameObjectData>().Object.Load();
        Play.Frames(2);
        Assert.NotNull(dough.Result.Get<Puppet>());
        Assert.Equal((PlantDatabase.Get("Hay"), true, false), (wheat.GetDBComponent<Plant>(), wheat.Contains(wheat), wheat.Contains(loaf)));
    }
}
