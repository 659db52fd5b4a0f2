namespace Vantor.Game;

/// <summary>Opens a covered hole for a price or a video.</summary>
public class UIBoosterHoleWindow : UIBoosterBaseWindow
{
    [Stored, Description("the caption's text key, and the payment tag")] string description = "woods_buy_hole";
    [Stored] Item price = new(-1);

    Hole myHole;

    public override void OnOpen()
    {
        base.OnOpen();
        ShowOffer(description, "Hole", price);
    }

    public override void Buy() => Payment.Pay(price, Activate, null, SceneObject, description);

    public override void Activate()
    {
        GamePlay.OpenHole(myHole);
        Sound.Play("Hole");
        Close();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        GamePlay.OnNeedHoleOpen += OnNeedHoleOpen;
    }

    protected override void WhenDestroyed()
    {
        GamePlay.OnNeedHoleOpen -= OnNeedHoleOpen;
        base.WhenDestroyed();
    }

    void OnNeedHoleOpen(Hole hole)
    {
        myHole = hole;
        Open();
    }
}
