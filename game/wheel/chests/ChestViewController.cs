namespace Vantor.Game;

/// <summary>A chest whose whole look comes from its animator. <see cref="ChestController"/> has the operations on it.</summary>
public class ChestViewController : SceneComponent
{
    public string tagIsVisible = "IsVisible", tagIsOpen = "IsOpen", tagIsReady = "IsReady";
    public string tagMakeShow = "makeShow", tagMakeHide = "makeHide", tagMakeReady = "makeReady", tagMakeOpen = "makeOpen", tagMakeClose = "makeClose";

    [Stored] Animator _animator;

    public Animator animator => _animator;

    /// <summary>Sets the chest up without animation. A chest that is already visible is hidden, and one that is already open is closed.</summary>
    public void Init(bool show, bool open)
    {
        if (show && !this.IsVisible())
            this.Show(true);
        else if (this.IsVisible())
            this.Hide(true);
        if (!show)
            return;
        if (open && !this.IsOpen())
            this.Open(true);
        else if (this.IsOpen())
            this.Close(true);
    }
}
