/*
 * Attaches a busy flag to an entity, at most one each.
 */
namespace Vantor.SDK;

/// <summary>Holds <see cref="EntityBase.CitizenTargetIsBusy"/>.</summary>
public class CCCitizenTarget : CustomComponent<CCCitizenTarget>
{
    public bool isBusy;
}
