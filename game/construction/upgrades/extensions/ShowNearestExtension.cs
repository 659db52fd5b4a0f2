/*
 * Answers a request to raise a limit. Show asks the calculator for the nearest source and, if
 * there is none, opens the shop at a type that can be bought and extends the same key. Otherwise
 * one of the three Set methods stores an action in view, which Show runs at once. Subclasses call
 * Show and may override these methods, but each must assign view, or the action of an earlier
 * request would run again.
 */
namespace Vantor.Game;

/// <summary>Leads the player to the nearest way of raising a limit: a building to upgrade, or one to buy. It stands beside its calculator.</summary>
public abstract class ShowNearestExtension<TKey, TData> : SceneComponent where TKey : class where TData : ExtensionData<TKey>, new()
{
    const string NotFoundLocale = "notfound", ChangeSceneLocale = "change_scene", DialogProceedLocale = "order_confirmation";
    const string DialogOkLocale = "ok", DialogCancelLocale = "cancel";
    protected const float MessageTime = 2.5f;

    protected Action view;

    BaseExtensionCalculator<TKey, TData> calculator;

    /// <summary>
    /// An override must call this one first, because Show needs the calculator.
    /// </summary>
    protected override void WhenCreated() => calculator = SceneObject.Get<BaseExtensionCalculator<TKey, TData>>();

    protected void Show(TKey key)
    {
        var nearest = calculator.FindNearest(key);
        if (nearest == null && FindBuyable(key) is { } type)
        {
            GUIController.ShowShop(type);
            return;
        }
        if (nearest == null)
            SetFailedView();
        else if (nearest.SceneName != ExtensionScenes.Active)
            SetChangeSceneView(nearest);
        else
            SetSuccessfulView(nearest);
        view.Execute();
    }

    protected virtual void SetSuccessfulView(TData data) => view = () =>
    {
        if (GUIManager.Instance != null)
            GUIManager.Instance.OpenWindow<UIConstruction>(data.Extension.GetOwner());
    };

    protected virtual void SetFailedView() => view = static () => SoaringText.Show(NotFoundLocale.Localize(), MessageTime);

    protected virtual void SetChangeSceneView(TData data) => view = () => Messages.ShowDialog(DialogProceedLocale.Localize(), answer =>
    {
        // Only the answer 0 loads the other scene; any other leaves the player here.
        if (answer == 0)
            PlayerSceneManager.Load(data.SceneName);
    }, Language.Get(ChangeSceneLocale, data.SceneName.Localize()), DialogOkLocale.Localize(), DialogCancelLocale.Localize());

    static EntityData FindBuyable(TKey key)
    {
        // Takes the first match in the order of the database, without comparing prices or sizes.
        foreach (var type in EntityDatabase.EnumerateEntries())
            if (type.GetCustomComponent<CCExtension<TKey, TData>>()?.ExtensionData.GetKey() == key
                && type.GetData<ComponentShopData>() is { } shop && shop.CanBuy().Type == CanBuyResult.Success)
                return type;
        return null;
    }
}
