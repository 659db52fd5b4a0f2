namespace Vantor.SDK;

/// <summary>Lets the device vibrate, unless the player has switched that off.</summary>
public class VibrationManager : SceneComponent
{
    const string Section = "vm";

    [Stored, Description("milliseconds")]
    long defaultVibrationTime = 50;

    public static VibrationManager Instance { get; private set; }

    /// <summary>The player's choice, saved in the profile.</summary>
    public bool VibrationActive { get; set; } = true;

    public static void Vibrate() => Vibrate(Instance == null ? 0 : Instance.defaultVibrationTime);

    public static void Vibrate(long _milliSeconds)
    {
        if (Instance != null && Instance.VibrationActive)
            Vibration.Vibrate(_milliSeconds);
    }

    protected override void WhenCreated()
    {
        Instance = this;
        PlayerData.SerializationSubscribe<JsonObject>(Section, Serialize, Deserialize);
    }

    protected override void WhenDestroyed()
    {
        if (Instance == this)
            PlayerData.SerializationUnsubscribe(Section);
    }

    JsonObject Serialize(Player _player) => new() { ["va"] = VibrationActive };

    void Deserialize(Player _player, JsonObject _data)
    {
        if (_data != null)
            VibrationActive = _data.Get("va", false);
    }
}
