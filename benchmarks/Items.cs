using System.IO;
using System.Text;

namespace Cloverfold.Bench;

/// <summary>What the inventory costs when it holds as many kinds of items as the game has.</summary>
static class Items
{
    const int kinds = 130, times = 2000;

    [Figure("an item added or removed, with 200 listeners", 10, "µs")]
    static double Changed()
    {
        var inventory = Fill();
        var total = 0d;
        for (var i = 0; i < 200; i++)
        {
            var wanted = i % kinds + 1;
            inventory.ItemsUpdatedEvent += (id, count) => total += id == wanted ? count : 0;
        }
        return 1e6 / (2 * times) * Fastest.Run(60, () =>
        {
            for (var i = 0; i < times; i++)
            {
                inventory.AddItem(kinds, 1);
                inventory.RemoveItem(kinds, 1);
            }
        });
    }

    [Figure("bytes for asking an item's count", 0, "B")]
    static double CountBytes()
    {
        var inventory = Fill();
        inventory.ItemCount(kinds);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times; i++)
            inventory.ItemCount(i % kinds + 1);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)times;
    }

    static PlayerItems Fill()
    {
        var database = new StringBuilder("!ItemDatabase\nentries:\n");
        for (var id = 1; id <= kinds; id++)
            database.Append($"  item{id}: {{ id: {id} }}\n");
        Directory.CreateDirectory(AppFiles.DataFolder);
        File.WriteAllText(Path.Combine(AppFiles.DataFolder, "items.yaml"), database.ToString());
        File.WriteAllText(Path.Combine(AppFiles.DataFolder, "player.yaml"),
            "Player: {}\nchildren: { Items: { PlayerItems: { Storages: [ { baseCapacity: 1000 } ] } } }\n");
        AssetStore.Open(AppFiles.DataFolder);
        _ = new SceneObject("Services", typeof(Delay), typeof(Clocks));
        var player = AssetStore.Load<SceneObject>("player").Clone(null, active: true).Get<Player>();
        player.Load(null);
        while (!player.IsLoaded)
            GameLoop.Frame(0.016f);
        for (var id = 1; id <= kinds; id++)
            if (!player.Items().AddItem(id, 1))
                throw new InvalidOperationException("The inventory refused an item.");
        return player.Items();
    }
}
