namespace Vantor.SDK;

/// <summary>A list entry that offers an amount to the binders in it.</summary>
public class BDItemPrefab : GUIItem, IBindableViewModel<IItem>
{
    IItem dataContext;

    public BDItem Item { get; } = new();

    public IItem DataContext
    {
        get => dataContext;
        set => Init(dataContext = value);
    }

    object IBindableViewModel.DataContext
    {
        get => DataContext;
        set => DataContext = value as IItem;
    }

    public void Init(IItem item)
    {
        Init();
        Item.Value = item;
    }
}
