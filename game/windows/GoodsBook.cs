namespace Vantor.Game;

/// <summary>A book of all goods of the valley, with a tab for each kind.</summary>
public sealed class GoodsBook : WindowBase, IViewModel
{
    /// <summary>The goods of each tab, by their pictures. The text of the key wheat names items/wheat, wheat_info tells of it.</summary>
    [Stored] Sprite[][] pages = [];
    [Stored] Transform tabs;
    [Stored] ScrollView list;

    int page;

    public BDList<ILabeledIcon> Goods { get; } = new();

    public void Choose(int number)
    {
        page = number;
        for (var i = 0; i < tabs.ChildCount; i++)
            tabs.Child(i).SceneObject.Get<ModeSwitcher>().Mode = i == page ? 1 : 0;
        Goods.Value = [.. Array.ConvertAll(pages[page], static picture => new Good(picture))];
        list.Content.AnchoredPosition = Vector2.Zero;
    }

    public override void OnOpen() => Choose(page);

    sealed record Good(Sprite Icon) : ILabeledIcon
    {
        public string Label => Icon.ObjectName;
    }
}
