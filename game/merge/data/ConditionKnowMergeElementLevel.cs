/*
 * Becomes true when PlayerItems has shown an item from Element up to the end of its merge chain.
 * Loading a player checks what was shown before, and listens for new items only while the answer
 * is still no. The first match ends the listening.
 */
namespace Vantor.Game;

/// <summary>True once the player has seen a piece, or a higher one of its chain.</summary>
public class ConditionKnowMergeElementLevel : ConditionPlayer
{
    public ElementData.Reference Element;

    readonly HashSet<int> _itemsRequired = [];

    public void UpdateElementList()
    {
        LoadElementsFromRecipe();
        var isKnown = false;
        foreach (var id in _itemsRequired)
            isKnown |= PlayerItems.Current.IsShownItem(id);
        IsTrue = isKnown;
    }

    protected override void OnLoaded(Player player)
    {
        UpdateElementList();
        // Removed before it may be added, so that a repeated load does not subscribe twice. With
        // an empty set nothing could match, so there is no subscription.
        PlayerItems.OnFirstTimeShown -= OnFirstTimeShown;
        if (!IsTrue && _itemsRequired.Count > 0)
            PlayerItems.OnFirstTimeShown += OnFirstTimeShown;
    }

    protected override void OnUnloaded(Player player)
    {
        PlayerItems.OnFirstTimeShown -= OnFirstTimeShown;
        _itemsRequired.Clear();
    }

    void LoadElementsFromRecipe()
    {
        _itemsRequired.Clear();
        var element = Element.Entry;
        var recipe = element == null || element.Item == null ? null : MergeCache.GetRecipe(element.ID);
        if (recipe == null)
            return;
        var chain = recipe.Recipe.Elements;
        // In a chain A, B, C, D with Element B, this collects the items of B, C and D.
        foreach (var entry in chain[chain.IndexOf(element)..])
            if (entry != null && entry.Item != null)
                _itemsRequired.Add(entry.Item.ID);
    }

    void OnFirstTimeShown(int id)
    {
        if (!_itemsRequired.Contains(id))
            return;
        PlayerItems.OnFirstTimeShown -= OnFirstTimeShown;
        IsTrue = true;
    }
}
