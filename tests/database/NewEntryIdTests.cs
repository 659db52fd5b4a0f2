namespace Cloverfold.Tests;

public class NewEntryIdTests
{
    [PlayTest]
    public void New_entries_get_ids_in_their_texts_and_no_id_comes_back()
    {
        Content.Open("databases/plants.yaml", """
            !PlantDatabase
            # Plants of the garden
            lastId: 7
            entries:
              Wheat: { id: 3, price: 5 }    # the first one
              Corn: { price: 5 }
              Rye: {}
              Flax:
              "Red Apple":
                # sweet
                price: 2
                next: Corn
              Hop: !Plant
                price: 1
              Wild: [ 1 ]
            """, "databases/more.yaml", "!PlantDatabase\r\nexternalPackageKey: more\r\nentries: [ trees/* ]\r\n", "trees/Oak.yaml", "!Plant\nprice: 9\n");
        AppFiles.ContentFolder = Content.Folder;

        var told = NewEntryIds.Write();

        Assert.Equal(6, told.Count);
        Assert.Contains("databases/plants.yaml: Corn has the id 8 now", told);
        Assert.Equal("""
            !PlantDatabase
            # Plants of the garden
            lastId: 12
            entries:
              Wheat: { id: 3, price: 5 }    # the first one
              Corn: { id: 8, price: 5 }
              Rye: { id: 9 }
              Flax: { id: 10 }
              "Red Apple":
                # sweet
                id: 11
                price: 2
                next: Corn
              Hop: !Plant
                id: 12
                price: 1
              Wild: [ 1 ]
            """, File.ReadAllText(Path.Combine(Content.Folder, "databases/plants.yaml")));
        Assert.Equal("!PlantDatabase\r\nexternalPackageKey: more\r\nlastId: 1\r\nentries: [ trees/* ]\r\n", File.ReadAllText(Path.Combine(Content.Folder, "databases/more.yaml")));

        AssetStore.Open(Content.Folder);
        Assert.Empty(NewEntryIds.Write());
        Assert.Equal("Red Apple", PlantDatabase.Get(11).ObjectName);
        Assert.Equal(9, AssetStore.Load<PlantDatabase>("databases/more").First.price);
    }
}
