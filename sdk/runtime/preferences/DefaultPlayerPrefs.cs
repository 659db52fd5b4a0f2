/*
 * Forwards each operation to Preferences and holds no state; PlayerPrefs falls back to it when the
 * config names no usable store class.
 */
namespace Vantor.SDK;

/// <summary>Keeps the values on the player's machine.</summary>
public class DefaultPlayerPrefs : PlayerPrefsWrapper
{
    public override string GetKey => "def";

    /// <summary>
    /// PlayerPrefs checks HasKey first and supplies its own default, so only direct callers meet
    /// the result for a missing key.
    /// </summary>
    public override string GetString(string pName) => Preferences.GetString(pName);
    public override void SetString(string pKey, string pValue) => Preferences.SetString(pKey, pValue);
    public override void Save() => Preferences.Save();
    public override bool HasKey(string pKey) => Preferences.HasKey(pKey);
    public override int GetInt(string pName) => Preferences.GetInt(pName);
    public override void SetInt(string pKey, int pValue) => Preferences.SetInt(pKey, pValue);
    public override void DeleteAll() => Preferences.DeleteAll();
    public override void DeleteKey(string pName) => Preferences.DeleteKey(pName);
}
