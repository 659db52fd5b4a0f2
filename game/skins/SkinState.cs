/*
 * Names the results of Skin.GetState, whose numbers UISkinItem uses as modes.
 */
namespace Vantor.Game;

public enum SkinState : byte
{
    Activated = 0,
    Unlocked = 1,
    Locked = 2,
    Buyable = 3,
}
