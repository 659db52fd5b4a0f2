namespace Cloverfold.Tests;

public class GUIListTests
{
    [PlayTest]
    public void Entries_are_used_again()
    {
        Content.Open("row.yaml", "rect: { size: 9 9 }\nGUIItem: {}", "list.yaml", "rect: { size: 9 9 }\nGUIList: { prefab: row }");
        var list = AssetStore.Load<SceneObject>("list").Clone(null, active: true).Get<GUIList>();
        var made = 0;
        list.OnAddItem += _ => made++;

        for (var i = 0; i < 4; i++)
            list.GetItem(i).Init();
        var (second, third) = (list[1], list[2]);
        list.RemoveItem(second);
        Assert.Equal((3, third, second, false, false), (list.Count, list[1], list[3], second.IsInitialized, second.SceneObject.ActiveSelf));
        Assert.Same(second, list.GetItem<GUIItem>());
        Assert.Equal((0, 4), (second.index, made));
        Assert.Equal(7, list.GetItem(7).index);
        Assert.NotNull(list[4]);

        list.Clear(2, false);
        Assert.Equal((2, false, null), (list.Count, list[2].IsInitialized, list.GetItem(9, false)));
        list.Clear(6, true);
        Assert.Equal((6, 6), (list.Count, made));

        EngineObject.DestroyNow(third.SceneObject);
        list.Clear();
        Assert.Empty(list);
        Assert.NotNull(list.GetItem(0));
    }
}
