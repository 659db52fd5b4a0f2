/*
 * Holds one item with its count and pays it straight into the player's inventory; payment and
 * label use the same product of count and bonus, so they agree.
 */
namespace Vantor.Game;

/// <summary>A prize that is a plain amount of an item.</summary>
public class CasinoTaskReward(Item item) : ICasinoReward
{
    public Item Item { get; } = item;

    public bool CanCollect(int kBonus) => true;

    public bool TryCollect(SceneObject source, DisplayType displayType, int kBonus) =>
        PlayerItems.Current.AddItem(Item.id, Item.Count * kBonus, source, ProcessMethod.NoCheck, displayType);

    public Sprite GetIcon() => Item.Icon;

    public string GetText(int kBonus = 1) => $"{Item.Count * kBonus}";

    public object Clone() => new CasinoTaskReward(Item);
}
