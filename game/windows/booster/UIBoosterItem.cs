namespace Vantor.Game;

/// <summary>A bonus in the booster window. Its button shows the description in a hint.</summary>
public class UIBoosterItem : IconPrefab
{
    public Button infoButton;
    public GUIList perkList;
    public Sprite clockSprite;

    string description = "";

    public void Init(GoodsData bonus)
    {
        Init(bonus.Icon, bonus.Name.Localize());
        description = bonus.Description.Localize();
        perkList.Clear();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        infoButton.Clicks.Add(() => GUIController.ShowHint(infoButton.Transform, new HintData { description = description, flags = [HintFlags.CleanDescription] }));
    }
}
