/*
 * Generates the goods, hands them to a pooled scroll panel and sets up four tabs, which scroll to
 * the start of their quarter.
 */
namespace Vantor.Samples;

/// <summary>A list of thousands of goods, with a tab for each quarter of them.</summary>
public sealed class GoodsSample : SceneComponent
{
    [Stored] PooledScrollPanel panel;
    [Stored] GUIList tabs;
    [Stored] Sprite[] pictures = [];
    [Stored] int count = 5000;

    readonly List<Good> goods = [];

    protected override void WhenStarted()
    {
        // Every fifth good counts as missing, beginning with the one labelled 4.
        for (var i = 0; i < count; i++)
            goods.Add(new(pictures[i * 7 % pictures.Length], (i + 1).ToString(), i % 5 == 3));
        panel.Set(goods, true);
        for (var i = 0; i < 4; i++)
            tabs.GetItem<TabItem>(i).Init(pictures[i], i == 1 ? 3 : i == 3 ? 12 : 0, i == 0, i, Choose, "");
    }

    void Choose(int tab)
    {
        foreach (var item in tabs)
            ((TabItem)item).Reset(item.index == tab);
        // With 5000 goods, tab 2 scrolls to 5000 / 4 * 2 = 2500.
        panel.ScrollTo(goods.Count / 4 * tab);
    }

    public sealed record Good(Sprite Icon, string Label, bool IsMissing) : ILabeledIcon;
}
