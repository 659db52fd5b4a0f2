/*
 * Pairs a count of finished stages with the items paid there.
 */
namespace Vantor.Game;

public class RoomReward
{
    [Description("the number of finished stages at which it is paid")]
    public int stepCount;
    public Item[] items = [];
}
