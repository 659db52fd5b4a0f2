namespace Vantor.Game;

/// <summary>Gives certain pieces an animation of their own.</summary>
public class UICustomElementView : UIBoardElementComponent
{
    static readonly int EnabledParameter = Maths.Hash("enabled");

    [Description("a second picture of the piece, for the animator to move")] public Image ImageDublicate;
    [Stored, Description("the pieces that are animated")] List<ElementData> elementData = [];
    [Stored, Description("shows ImageDublicate")] bool useDublicateImageForAnimationPurpose;
    [Stored, Description("hides the views of the piece's states")] bool takeControlOverStatesViews;
    [Stored, MayBeLeftOut, Description("holds those views")] Transform statesTransform;
    [Stored, Description("leaves them visible after all")] bool notTakeControlOverCertainStateViews;
    [Stored, MayBeLeftOut, Description("its flag `enabled` is set for these pieces")] Animator animator;

    protected override void OnInitialize() => Show(elementData.Contains(Element.Data));

    protected override void OnDeInitialize() => Show(false);

    void Show(bool isOn)
    {
        animator.SetBool(EnabledParameter, isOn);
        if (ImageDublicate != null)
        {
            ImageDublicate.SceneObject.SetActive(isOn && useDublicateImageForAnimationPurpose);
            if (isOn)
                ImageDublicate.Sprite = Element.Data.EntryIcon;
        }
        statesTransform.SceneObject.SetActive(!isOn || !takeControlOverStatesViews || notTakeControlOverCertainStateViews);
    }
}
