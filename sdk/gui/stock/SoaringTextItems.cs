namespace Vantor.SDK;

/// <summary>The floating message with a row of items under its text, such as the goods that are missing.</summary>
public class SoaringTextItems : SoaringText
{
    [Stored] GUIList items;

    [Description("shows and hides the panel; its hide animation must call Deactivate at its end")]
    [Stored] Animator Animator;
    [Stored] string animationBoolName = "on";

    /// <summary>Null when the scene has the plain message, or none.</summary>
    public static SoaringTextItems Instance => instance as SoaringTextItems;

    public static void Show(IList<Item> itemsList, string text, float duration)
    {
        if (Instance != null)
            Instance.Init(itemsList, text, duration);
    }

    public void Init(IList<Item> itemsList, string text, float duration)
    {
        Init(text, duration, null);
        items.SceneObject.SetActive(itemsList.Count > 0);
        foreach (var item in itemsList)
            items.GetItem<IconPrefab>().Init(item);
        KeepReadable();
    }

    public override void Init(string text, float duration, RectTransform element)
    {
        items.Clear();
        items.SceneObject.SetActive(false);
        base.Init(text, duration, element);
        Animator.SetBool(animationBoolName, true);
        // Each message pops up anew, and one that is hidden in the same frame still reaches the hide animation.
        Animator.Play(WindowBase.SHOW_TRIGGER, 0, 0);
    }

    public override void Deinit() => Animator.SetBool(animationBoolName, false);

    /// <summary>Called by the hide animation when it ends.</summary>
    public void Deactivate()
    {
        items.Clear();
        base.Deinit();
    }
}
