namespace Vantor.Game;

/// <summary>Opens the control panel for a step bubble of the background room.</summary>
public class UIInteriorSelectVariantWindow : WindowBase
{
    [Stored] InteriorBubbles bubbles;
    [Stored] UIInteriorControlPanel controlPanel;

    IRoom room;

    public void Open(IRoom room, RoomStage step)
    {
        if (!Open() && !IsOpened)
            return;
        bubbles.HideSteps();
        this.room = room;
        controlPanel.Init(room, step);
    }

    public override void OnClose()
    {
        controlPanel.DeInit();
        if (room == null)
            return;
        // This also ends a preview that is still appearing.
        room.SelectVariant(null, null);
        InteriorViewController.CallDrawRoom(room, null);
        bubbles.OfferSteps(room, false);
    }

    protected override void WhenCreated()
    {
        bubbles.OnOfferVariantSelect += Open;
        controlPanel.OnNeedClose += Close;
    }

    protected override void WhenDestroyed()
    {
        bubbles.OnOfferVariantSelect -= Open;
        base.WhenDestroyed();
    }
}
