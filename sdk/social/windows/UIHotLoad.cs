namespace Vantor.SDK;

/// <summary>Tells of an older game on the server. Both buttons only close it; copies are loaded from the profile card.</summary>
public class UIHotLoad : WindowBase
{
    [Stored, Description("shows message1Tag with the level of the profile")] Text message1;
    [Stored, Description("{0} is the level of the older game")] StringLocale message1Tag = new();
    [Stored] Button currentSaveButton, oldSaveButton;

    public void Init(Profile profile, Action loadOldProfile)
    {
        OpenWindowQueued();
        message1.text = message1Tag.Get(profile.Level.ToString());
        currentSaveButton.Clicks.Clear();
        currentSaveButton.Clicks.Add(Close);
        oldSaveButton.Clicks.Remove(Close);
        oldSaveButton.Clicks.Add(Close);
    }

    public SaveInfo ChooseSave(Profile profile) => null;
}
