using System.ComponentModel;

namespace Vantor.Game;

/// <summary>Announces for a few seconds what a room has just paid. It gives way as soon as the player presses anywhere.</summary>
public class RoomPrizeCard : SceneComponent
{
    [Stored, Description("its animator plays when it is switched on")] SceneObject card;
    [Stored] GUIList items;
    [Stored, Description("mode 1 when the room is finished")] ModeSwitcher heading;
    [Stored, Description("how long the card stays")] float seconds = 3.3f;
    [Stored, Sound] string sound = "";

    protected override void WhenEnabled() => InteriorController.OnRoomCollectReward += Show;

    protected override void WhenDisabled()
    {
        InteriorController.OnRoomCollectReward -= Show;
        card.SetActive(false);
    }

    void Show(IRoom room, Item[] reward, Action onCollected, int number)
    {
        card.SetActive(false);
        card.SetActive(true);
        heading.Mode = room.IsFinished() ? 1 : 0;
        items.ShowItems(reward);
        Sound.Play(sound);
        StopAllCoroutines();
        StartCoroutine(HideLater());
    }

    IEnumerator HideLater()
    {
        var end = FrameTime.RealNow + seconds;
        yield return Yield.Until(() => FrameTime.RealNow >= end || Pointer.WentDown);
        card.SetActive(false);
    }
}
