namespace Vantor.Samples;

/// <summary>A window with many cells, made when it is first created, and tabs that choose from them.</summary>
public sealed class GranaryWindow : WindowBase
{
    public SceneObject Cell;
    public int Count = 60;
    public Sprite[] Goods = [];
    public Transform Tabs;

    public override void OnOpen() => Choose(0);

    /// <param name="tab">0 shows all goods, 1 the edible half, 2 the rest.</param>
    public void Choose(int tab)
    {
        for (var i = 0; i < Tabs.ChildCount; i++)
            Tabs.Child(i).SceneObject.Get<ModeSwitcher>().Mode = i == tab ? 1 : 0;
        var cells = Cell.Transform.Parent;
        for (var i = 0; i < Count; i++)
            cells.Child(i + 1).SceneObject.SetActive(tab == 0 || tab == 1 == i % Goods.Length < 6);
    }

    protected override void WhenCreated()
    {
        for (var i = 0; i < Count; i++)
        {
            var cell = Cell.Clone(Cell.Transform.Parent, active: true);
            cell.GetBelow<Text>().text = (i * 7 % 40 + 1).ToString();
            cell.Transform.Find("Icon").SceneObject.Get<Image>().Sprite = Goods[i % Goods.Length];
        }
        Cell.SetActive(false);
    }
}
