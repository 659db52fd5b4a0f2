/*
 * Opens the shop, at an entity or a category if targetType says so, and completes at once without
 * waiting for the player.
 */
namespace Vantor.Game;

/// <summary>Opens the shop.</summary>
public class TutorialActionOpenShop : TutorialAction
{
    public enum Type
    {
        Normal = 0,
        Entity = 1,
        Category = 2,
    }

    public Type targetType;

    /// <summary>
    /// Category and Entity are two readings of this one number, so setting either overwrites the
    /// other. targetType decides which reading Begin uses, and a null Entity is stored as -1.
    /// </summary>
    [TutorialActionSetTarget.TargetName, Description("the entity type, or 'category NAME'")]
    public int targetIndex;

    public int Category
    {
        get => targetIndex;
        set => targetIndex = value;
    }

    public EntityData Entity
    {
        get => EntityDatabase.Get(targetIndex);
        set => targetIndex = value != null ? value.ID : -1;
    }

    protected override void Begin()
    {
        if (targetType == Type.Category)
            ShopWindow.Show(Category);
        else
            ShopWindow.Show(targetType == Type.Entity ? Entity : null);
        Complete();
    }
}
