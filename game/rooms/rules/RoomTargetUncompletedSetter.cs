namespace Vantor.Game;

/// <summary>Marks as wanted what the next steps of the first unfinished room cost.</summary>
public class RoomTargetUncompletedSetter : RoomTargetSetter
{
    public override void Refresh() => WantPricesOf(InteriorController.Current.GetUncompletedRoom(null));
}
