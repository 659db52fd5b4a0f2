/*
 * Spreads one recipe over bindable values: setting DataContext stores the recipe, then Init writes
 * its product, components, level and time into them. Calling Init directly fills the values but
 * leaves DataContext as it was.
 */
namespace Vantor.SDK;

/// <summary>A list entry that offers a recipe to the binders in it.</summary>
public class BDItemCraftData : GUIItem, IBindableViewModel<ItemCraftData>
{
    ItemCraftData _dataContext;

    public BDItem TargetItem { get; } = new();
    public BDList<Item> Components { get; } = new();
    public BDNumber Level { get; } = new();

    /// <summary>In seconds.</summary>
    public BDNumber Time { get; } = new();

    public ItemCraftData DataContext
    {
        get => _dataContext;
        set
        {
            _dataContext = value;
            // Null replaces only the stored recipe; the bindable values keep those of the former
            // one.
            if (value != null)
                Init(value);
        }
    }

    object IBindableViewModel.DataContext
    {
        get => DataContext;
        set => DataContext = value as ItemCraftData;
    }

    public ItemData GetItemData() => TargetItem.Value?.Data;

    public void Init(ItemCraftData recipe)
    {
        Init();
        TargetItem.Value = recipe.Item;
        Components.Replace(recipe.Components);
        Level.Value = recipe.Level;
        Time.Value = recipe.Time;
    }
}
