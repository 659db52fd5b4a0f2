/*
 * Chooses a link by the preset, from the network settings or from customURL, and passes it to the
 * system. An empty link, or a preset outside the enum, opens nothing.
 */
namespace Vantor.Game;

/// <summary>Opens a link in the browser. A button's click calls <see cref="OpenURL"/>.</summary>
public class URLButton : SceneComponent
{
    public enum URLPreset
    {
        PrivacyPolicy = 0,
        LicenseAgreement = 1,
        Custom = 2,
    }

    public URLPreset type;
    public string customURL = "";

    public void OpenURL()
    {
        var link = type switch
        {
            URLPreset.PrivacyPolicy => NetworkConfig.PrivacyPolicyURL,
            URLPreset.LicenseAgreement => NetworkConfig.LicenceAgreementURL,
            URLPreset.Custom => customURL,
            _ => null,
        };
        if (!string.IsNullOrEmpty(link))
            NativeTools.OpenURL(link);
    }
}
