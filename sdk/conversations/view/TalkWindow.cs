namespace Vantor.SDK;

/// <summary>The base of the windows in which characters talk. Another window that opens hides it without closing it.</summary>
public abstract class TalkWindow : WindowBase
{
    /// <summary>What the Next button does: the first press ends the typing, the next one goes on.</summary>
    public abstract void Advance();

    /// <summary>Windows that close all others leave a talk open.</summary>
    public override void CloseAll() { }

    protected override void WhenCreated()
    {
        GUIManager.OnWindowOpened += UpdateCover;
        GUIManager.OnWindowClosed += UpdateCover;
        ItemSources.OnShowRequested += DeclineForNow;
    }

    protected override void WhenDestroyed()
    {
        GUIManager.OnWindowOpened -= UpdateCover;
        GUIManager.OnWindowClosed -= UpdateCover;
        ItemSources.OnShowRequested -= DeclineForNow;
        base.WhenDestroyed();
    }

    /// <summary>Whoever lacks what an answer costs and wants to see where to get it gives the free answer.</summary>
    void DeclineForNow(ItemData item)
    {
        if (IsOpened && SceneObject.GetAllBelow<UIConversationAnswer>(hidden: true).Find(static answer => answer.IsFree) is var free && free != null)
            free.Answer();
    }

    void UpdateCover(WindowBase other)
    {
        if (other != this && IsOpened)
            SceneObject.SetActive(Opened[^1] == this);
    }
}
