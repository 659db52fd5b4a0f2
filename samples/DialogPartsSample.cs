/*
 * Fills two lists, one with language tabs and one with buttons that each open a dialog, payment,
 * message or window. WhenStarted calls Fill, which clears and rebuilds both lists, and Add turns a
 * name and a callback into one button. Choosing a language runs Fill again, because the shared
 * texts are localized once per fill and then held by the callbacks.
 */
namespace Vantor.Samples;

/// <summary>Offers a button for each kind of dialog and message.</summary>
public sealed class DialogPartsSample : SceneComponent
{
    [Stored] List<Item> goods = [];
    [Stored] GUIList languages;

    protected override void WhenStarted() => Fill();

    void Fill()
    {
        languages.Clear();
        foreach (var language in Language.AvailableLanguageCodes)
            languages.GetItem<TabItem>().Init(null, 0, language == Language.CurrentLanguage, 0, _ =>
            {
                // The switch comes before the refill, so that Fill reads the texts of the new
                // language and marks its tab as the current one.
                Language.SwitchLanguage(language);
                Fill();
            }, language.ToString());
        SceneObject.Get<GUIList>().Clear();
        // These three are captured by the callbacks below, while texts localized inside a callback
        // are looked up when its button is pressed.
        var (title, words, yes) = ("sample_ask_title".Localize(), "sample_hint".Localize(), "answer_yes".Localize());
        Add("character", () => GUIController.ShowDialog(title,
        [
            GUIController.AddMob(words),
            GUIController.AddItemsList("req_items".Localize(), goods).WithCurrentCount(),
            GUIController.AddButtonRed("answer_no".Localize(), null),
            GUIController.AddButtonDefault(yes, null),
        ]));
        Add("timer", () => GUIController.ShowDialog(title,
        [
            GUIController.AddMobWithButton(EntityDatabase.Get("otto").ID, "worried", words, yes, () => Messages.Show(yes, 2.5f)),
            GUIController.AddTextLabel("sample_ask".Localize()),
            GUIController.AddTimerProgressbar(Clocks.time + 754, 1200, null, () => { }, Icons.time.GetSprite()),
            GUIController.AddSound("music-evening"),
        ]));
        // The first and last of the goods are read when the button is pressed, so an empty list
        // throws then and not while the page is filled.
        Add("bars", () => GUIController.ShowDialog(title,
        [
            GUIController.AddBackgroundAlt(),
            GUIController.AddTitle(title),
            GUIController.AddProgressbar(3, 5, goods[0].Icon),
            GUIController.AddStorageProgressbar(120, 150, Icons.storage.GetSprite()),
            GUIController.AddButtonBlue(yes, null, goods[^1]),
        ]));
        Add("buy cells", () => GUIController.ShowDialog(title, [GUIController.AddItemsListBuy(words, goods, "sample")]));
        // The range needs at least three goods; a shorter list throws when the button is pressed.
        Add("shortage", () => Payment.Pay(goods[..3], null, null, null, "sample"));
        Add("confirm", () => Payment.ConfirmPay(goods, null, null, "sample"));
        Add("animals", () => GUIController.ShowConsumingEntities(null));
        Add("message", () => Messages.Show("sample_message".Localize(), 2.5f));
        Add("missing", () => SoaringTextItems.Show(goods, "naw_title".Localize(), 2.5f));
        Add("blocked", () => WindowBase.Open<UISettingsInterface>());
    }

    void Add(string name, Action show) => SceneObject.Get<GUIList>().GetItem<SimpleTextButton>().Init(show, name);
}
