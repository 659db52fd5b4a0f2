/*
 * Draws one speaker's character and gives it the look of a speaker or a listener. Init stores the
 * state and hands the prefab to the panel, then sets Mode, whose setter calls OnActive or
 * OnInactive. Both lead to ShowLook, which applies the scale, position and material that are
 * enabled, and then loops an animation.
 */
namespace Vantor.SDK;

/// <summary>Draws one speaker: bright while it speaks, and grey, smaller or further back while it listens.</summary>
public class UIConversationSpeaker : GUIItem, IConversationSpeakerView
{
    public enum SpeakerMode { Active = 0, Inactive = 1 }

    [Stored] MobPrefabPool mobPanel;

    [Stored, Description("is mirrored, scaled and moved")]
    Transform mobRoot;

    [Stored, MayBeLeftOut] Text mobName;

    [Stored, Description("a listener loops the panel's first animation, not its own")]
    bool enableFirstAnimation = true;

    [Stored] bool enableRescale;
    /// <summary>
    /// The two scales replace the root's own scale and are not multiplied with it.
    /// </summary>
    [Stored] float rescaleDuration = 1, activeScale = 1, inactiveScale = 1;
    [Stored] bool enableReposition;
    [Stored] float repositionDuration = 1;
    [Stored] Vector3 activePosition, inactivePosition;
    [Stored] bool enableRecolor = true;
    [Stored] MaterialType activeMaterial = MaterialType.Sprite, inactiveMaterial = MaterialType.Grayscale;

    [Stored, MayBeLeftOut, Description("has the modes Active and Inactive")]
    ModeSwitcher switcher;

    public ConversationSpeaker Speaker { get; private set; }
    public bool IsActive { get; private set; }

    /// <summary>
    /// The setter stores nothing: it changes only the look, while the getter follows IsActive,
    /// which Init sets.
    /// </summary>
    public SpeakerMode Mode
    {
        get => IsActive ? SpeakerMode.Active : SpeakerMode.Inactive;
        set
        {
            switcher.ResetMode();
            switcher.Mode = (int)value;
            if (value == SpeakerMode.Active)
                OnActive();
            else
                OnInactive();
        }
    }

    public virtual bool Reverted
    {
        get => mobRoot.LocalScale.X < 0;
        // Only the sign changes: 0.8 becomes -0.8, and stays -0.8 when true is set again.
        set => mobRoot.LocalScale = mobRoot.LocalScale with { X = Math.Abs(mobRoot.LocalScale.X) * (value ? -1 : 1) };
    }

    public virtual void Init(ConversationSpeaker speaker, bool reverted)
    {
        Init();
        // Without a character the steps below are skipped, so no prefab is handed over and no mode
        // is set.
        if (speaker.Character == null)
            return;
        (Speaker, Reverted, IsActive) = (speaker, reverted, speaker.IsActive);
        mobPanel.Init(speaker.Character.GetPrefab());
        mobName.text = speaker.NameTag.Localize();
        // Comes last, because the look depends on the prefab, IsActive, Speaker and the mirroring
        // set above.
        Mode = IsActive ? SpeakerMode.Active : SpeakerMode.Inactive;
    }

    public override void Deinit()
    {
        base.Deinit();
        mobPanel.Deinit();
        Speaker = null;
        Mode = SpeakerMode.Inactive;
    }

    protected virtual void OnActive() => ShowLook(activeScale, activePosition, activeMaterial, false);

    protected virtual void OnInactive() => ShowLook(inactiveScale, inactivePosition, inactiveMaterial, enableFirstAnimation && !IsActive);

    void ShowLook(float scale, Vector3 position, MaterialType material, bool useFirstAnimation)
    {
        if (mobPanel.CurrentPrefab == null)
            return;
        // An earlier motion would otherwise go on towards the old look and work against the new
        // one.
        Motion.KillAll(mobRoot);
        if (enableRescale)
            Rescale(scale);
        if (enableReposition)
            Reposition(position);
        if (enableRecolor)
            mobPanel.ReColor(Materials.Get(material));
        mobPanel.LoopSingleAnimation(useFirstAnimation ? mobPanel.FirstAnimation : Speaker.Animation);
    }

    void Rescale(float scale)
    {
        // The sign is kept, or a mirrored view would turn round: a scale of 0.8 then gives X -0.8
        // and Y 0.8.
        var target = new Vector3(Reverted ? -scale : scale, scale, 1);
        if (rescaleDuration > 0)
            Motion.Scale(mobRoot, target, rescaleDuration);
        else
            mobRoot.LocalScale = target;
    }

    void Reposition(Vector3 position)
    {
        if (repositionDuration > 0)
            Motion.LocalMove(mobRoot, position, repositionDuration);
        else if (mobRoot is RectTransform mobRect)
            mobRect.AnchoredPosition3D = position;
        else
            mobRoot.LocalPosition = position;
    }
}
