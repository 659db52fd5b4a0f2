/*
 * Prepares the label and two flag sizes on creation, and SetActive then switches between the
 * chosen and the plain look. A press only raises OnPress with the language; the look stays until
 * the owner calls SetActive.
 */
namespace Vantor.Game;

/// <summary>A flag with the name of its language. Its owner handles the press and says which one is chosen.</summary>
[Needs(typeof(Button))]
public class LanguageToggleButton : SceneComponent
{
    const float SelectedScale = 1.2f;

    public Image okImage, frameImage, flagImage, shadow;
    public Text activeText, passiveText;
    public LanguageCode myLanguage;

    Vector2 defaultSize, selectedSize;

    public event Action<LanguageCode> OnPress;

    /// <summary>
    /// "ENGLISH" becomes "English", while an empty text or a single letter comes back unchanged.
    /// </summary>
    public static string ToStandartRegister(string text) => text.Length < 2 ? text : char.ToUpperInvariant(text[0]) + text[1..].ToLowerInvariant();

    public void SetActive(bool isChosen)
    {
        okImage.SceneObject.SetActive(isChosen);
        frameImage.SceneObject.SetActive(!isChosen);
        passiveText.SceneObject.SetActive(!isChosen);
        activeText.SceneObject.SetActive(isChosen);
        shadow.SceneObject.SetActive(isChosen);
        ((RectTransform)flagImage.Transform).SizeDelta = isChosen ? selectedSize : defaultSize;
    }

    protected override void WhenCreated()
    {
        activeText.text = passiveText.text = ToStandartRegister(myLanguage.GetLanguageLabel());
        defaultSize = ((RectTransform)flagImage.Transform).Size;
        // A flag of 100 by 60 grows to 120 by 72. SetActive relies on both sizes, which are zero
        // until this has run.
        selectedSize = defaultSize * SelectedScale;
        SceneObject.Get<Button>().Clicks.Add(() => OnPress?.Invoke(myLanguage));
    }
}
