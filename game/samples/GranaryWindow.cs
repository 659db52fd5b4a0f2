namespace Vantor.Game;

/// <summary>A window with many cells, made when it is first created.</summary>
public sealed class GranaryWindow : WindowBase
{
    public SceneObject Cell;
    public int Count = 60;
    public Sprite[] Goods = [];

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
