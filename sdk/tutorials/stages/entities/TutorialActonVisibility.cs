/*
 * Begin creates or destroys the view of each target and, if Forced, also updates the root's list
 * in users. RefreshVeto makes the Veto handler of an entity follow those lists, and Release runs
 * for each listed entity when the root stops, to bring its view back.
 */
namespace Vantor.SDK;

/// <summary>Hides or shows the views of the entity targets.</summary>
public class TutorialActonVisibility : TutorialAction
{
    /// <summary>The entities that each root holds hidden.</summary>
    static readonly UntilStop<List<EntityBase>> users = new((_, hidden) => hidden.ForEach(Release));

    public bool IsVisible;

    [Description("hiding: nothing else can show them until the root stops; showing: ends such a hold")]
    public bool Forced;

    protected override void Begin()
    {
        foreach (var entity in GetTargets<EntityBase>())
        {
            if (Forced)
            {
                // Removing before adding keeps an entity in the list once, even if it is hidden
                // twice.
                var hidden = users[Root] ??= [];
                hidden.Remove(entity);
                if (!IsVisible)
                    hidden.Add(entity);
                // This comes before the view is created, so that a hold that has just ended no
                // longer answers false.
                RefreshVeto(entity);
            }
            if (IsVisible)
                entity.ViewObjectCreate();
            else
                entity.ViewObjectDestroy();
        }
        Complete();
    }

    protected override string Autoname() => $"Set Visible: {IsVisible}{(Forced ? " [Forced]" : "")}";

    static void Release(EntityBase entity)
    {
        if (!StageTargets.Exists(entity))
            return;
        RefreshVeto(entity);
        if (entity.Player == null || !entity.Player.IsUnloading)
            entity.ViewObjectCreate();
    }

    static void RefreshVeto(EntityBase entity)
    {
        // Removing first prevents a second subscription. The handler returns if the list of any
        // root still names the entity, so one root cannot end another's hold.
        entity.OnThisVisibilityConfirm -= Veto;
        if (users.All.Values.Find(hidden => hidden.Contains(entity)) != null)
            entity.OnThisVisibilityConfirm += Veto;
    }

    static bool Veto(EntityBase entity) => false;
}
