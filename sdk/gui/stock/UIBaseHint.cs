namespace Vantor.SDK;

/// <summary>The usual hint: a text, and perhaps a reward.</summary>
public class UIBaseHint : UIHint, IViewModel
{
    [Stored, MayBeLeftOut] Text descriptionText;
    object previousTarget;
    SceneObject previousTapTarget;

    public BDList<Item> Rewards { get; set; } = new();

    /// <summary>Opens the hint for a target, or closes it if it is open for that target. Returns false if it may not open.</summary>
    public bool TryOpenHint(object _target, SceneObject _tapTarget)
    {
        if (!IsOpened && !CheckCanOpen())
            return false;
        if (!IsOpened || (_target != previousTarget && _tapTarget != previousTapTarget))
        {
            (previousTarget, previousTapTarget) = (_target, _tapTarget);
            Open();
        }
        else if (!PressGuard.IsLate)
            Close();
        return true;
    }

    public override bool Init(Transform _target, HintData _data)
    {
        if (!TryOpenHint(_target, _target != null ? _target.SceneObject : null))
            return false;
        Rewards.Clear();
        foreach (var item in _data.items ?? [])
            Rewards.Add(item);
        var description = _data.description;
        var isAssigned = !string.IsNullOrEmpty(description?.Tag);
        descriptionText.SceneObject.SetActive(isAssigned);
        descriptionText.text = !isAssigned ? ""
            : _data.flags != null && _data.flags.Contains(HintFlags.CleanDescription) ? description.Tag : description.Text;
        OnInit(_target);
        return true;
    }
}
