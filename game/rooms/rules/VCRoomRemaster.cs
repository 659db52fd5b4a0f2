/*
 * Works in two steps that share the compensator. While a save is converted, CompensateProgress
 * takes the remade rooms out of the data and collects their worth; later OnVersionChanged pays
 * that sum and shows the dialog. The conversion must come first, or there is nothing to pay.
 */
namespace Vantor.Game;

/// <summary>Removes the saves of rooms that an update has remade, pays for the progress in them, and tells the player.</summary>
public class VCRoomRemaster : VCReactor
{
    [Stored] string titleTag = "information", textTag = "text_upd_room", itemsTag = "text_upd_room_1", buttonTag = "collect";
    [Stored, Description("the one on the same object when none is set")] RoomProgressCompensator compensator;

    public RoomProgressCompensator Compensator => compensator != null ? compensator : compensator = SceneObject.Get<RoomProgressCompensator>();

    public bool IsTargetVersion() => TargetVersion.IsReachedFrom(Player.Current.VersionLoaded);

    public void CompensateProgress(ref JsonObject data)
    {
        if (data == null)
            return;
        try
        {
            // Drops what an earlier conversion collected, so that two loads do not add up.
            Compensator.Clear();
            // Iterates over a copy of the keys because the loop removes entries from data.
            foreach (var name in new List<string>(data.Keys))
                if (Compensator.TryAdd(name, data[name] as JsonObject))
                    data.Remove(name);
        }
        catch (Exception e)
        {
            // An exception ends the loop but not the load: rooms handled before it stay removed,
            // and those after it stay in the save.
            EngineLog.Error("[VCRoomRemaster] " + e.Message, this);
        }
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Player.SerializationConverter += SerializationConverter;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Player.SerializationConverter -= SerializationConverter;
    }

    protected override void OnVersionChanged(Player player)
    {
        if (!player.IsCurrent)
            return;
        var items = Compensator.GetCompensation();
        // Emptied before the payment, so another call finds no items and returns.
        Compensator.Clear();
        if (items.Count == 0)
            return;
        PlayerItems.EffectDelayBegin();
        PlayerItems.Current.AddItems(items, null, ProcessMethod.NoCheck, DisplayType.Drop);
        // The items are already added at this point; the effects held back since EffectDelayBegin
        // are kept for the button to play.
        var effects = PlayerItems.EffectDelayEnd();
        GUIController.ShowDialog(titleTag.Localize(),
        [
            GUIController.AddTextLabel(textTag.Localize()),
            GUIController.AddItemsList(itemsTag.Localize(), items),
            GUIController.AddButtonBlue(buttonTag.Localize(), () => PlayerItems.EffectDelayExecute(effects)),
        ]);
    }

    void SerializationConverter(PlayerStoredBase component, ref JsonObject data, ref JsonObject sceneData, PlayerStoredBase.SerializationSystem system)
    {
        // Works on data when it exists and on sceneData otherwise. Passing by ref keeps the choice
        // between the caller's two variables, and CompensateProgress accepts null if both are
        // missing.
        if (component is InteriorController && component.Player.IsCurrent && IsTargetVersion())
            CompensateProgress(ref data != null ? ref data : ref sceneData);
    }
}
