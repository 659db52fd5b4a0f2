namespace Vantor.Game;

/// <summary>Covers a view while it loads.</summary>
public class LoadingRoomScreen : SceneComponent
{
    public enum Mode : byte
    {
        Show = 0,
        Hide = 1,
    }

    [Stored, Description("its modes are Show and Hide, in this order")] ModeSwitcher _modeSwitcher;
    [Stored] InteriorView owner;

    public Mode mode { get => (Mode)_modeSwitcher.Mode; set => _modeSwitcher.Mode = (int)value; }

    public void Show() => mode = Mode.Show;

    public void Hide() => mode = Mode.Hide;

    protected override void WhenCreated()
    {
        owner.OnRoomLoadBegin += Show;
        owner.OnRoomLoad += Hide;
    }

    protected override void WhenDestroyed()
    {
        owner.OnRoomLoadBegin -= Show;
        owner.OnRoomLoad -= Hide;
    }
}
