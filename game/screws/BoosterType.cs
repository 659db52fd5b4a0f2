namespace Vantor.Game;

public enum BoosterType : byte
{
    None,
    CancelMove,
    ScrewDriver,
    Replay,
    Hammer,
}
