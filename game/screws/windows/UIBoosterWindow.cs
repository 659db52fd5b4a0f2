namespace Vantor.Game;

/// <summary>Sells a booster that the player has run out of, and uses it at once. Its ad tag has a {0} for the booster's name.</summary>
public class UIBoosterWindow : UIBoosterBaseWindow
{
    const int ExtraUndos = 2;

    ItemData boosterData;
    Action onActivated;

    /// <summary>The item's name as tags and modes write it: CancelMove for cancel-move.</summary>
    string BoosterName => string.Concat(Array.ConvertAll(boosterData.ObjectName.Split('-'), static word => char.ToUpperInvariant(word[0]) + word[1..]));

    public static Item GetPrice(ItemData itemData) => new(itemData.GotTag("BoltsBoosterRare") ? Item.Gem : Item.Coin, itemData.BasicPrice);

    public void Init(ItemData itemData, Action onActivated)
    {
        (boosterData, this.onActivated) = (itemData, onActivated);
        Open();
        ShowOffer(itemData.GetDescriptionTag(ItemDescription.Type.info), BoosterName, GetPrice(itemData));
    }

    public override string GetAdTag() => string.Format(adTag, BoosterName);

    public override void Buy() => Payment.Pay(GetPrice(boosterData), Activate, null, SceneObject, "woods_booster_" + BoosterName);

    public override void Activate()
    {
        if (BoosterName == nameof(BoosterType.CancelMove))
            PlayerItems.Current.AddItem(boosterData, ExtraUndos, SceneObject);
        onActivated();
        Close();
    }

    protected override bool TryOpen() => boosterData != null;
}
