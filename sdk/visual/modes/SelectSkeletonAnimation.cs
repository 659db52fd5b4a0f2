/*
 * Plays the first clip at once and queues the others behind it. Without names it does nothing.
 */
namespace Vantor.SDK;

/// <summary>Plays clips of a puppet one after another when this mode is chosen.</summary>
public class SelectSkeletonAnimation : ModeSwitcher.SwitchData<SelectSkeletonAnimation>
{
    public Puppet skeletonGraphic;
    public string[] animationName = [];

    [Description("the last clip loops")]
    public bool loop;

    public override void Apply(bool _isDefault)
    {
        for (var i = 0; i < animationName.Length; i++)
        {
            // With three clips and loop set, the values are false, false and true, so each earlier
            // clip can end and let the next one begin.
            var isLooping = loop && i == animationName.Length - 1;
            if (i == 0)
                skeletonGraphic.Play(0, animationName[i], isLooping);
            else
                skeletonGraphic.Queue(0, animationName[i], isLooping);
        }
    }

    /// <summary>
    /// Null keeps clips from being started while the template is loaded.
    /// </summary>
    public override IEnumerable<SelectSkeletonAnimation> GetDefaults(IEnumerable<SelectSkeletonAnimation> _allData) => null;

    public override bool Equals(SelectSkeletonAnimation other) => false;
}
