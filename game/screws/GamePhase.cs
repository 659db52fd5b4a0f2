namespace Vantor.Game;

/// <summary>The steps of one game of the screw puzzle, in the order in which they follow each other.</summary>
public enum GamePhase : byte
{
    None,
    Idle,
    SoftPrepare,
    SoftPlay,
    SoftDone,
    SoftDestroy,
    HardPrepare,
    HardPlay,
    HardDone,
    AdsShow,
    ShowWin,
    HardDestroy,
    StartNext,

    /// <summary>The player left a game whose restart has a price, or declined that price.</summary>
    PaymentDeclined,
}
