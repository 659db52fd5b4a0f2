namespace Vantor.Game;

/// <summary>Shows what support needs to know about the device and the build.</summary>
public class UISystemInfo : WindowBase
{
    [Stored] Text infoText;

    public void Show(string info)
    {
        Open();
        infoText.text = info.Replace("\r", "");
    }

    /// <summary>For a button. It lets the player save a report even when no support address is set.</summary>
    public void AskForReport() => UISettingsInterface.Help();
}
