namespace Vantor.Engine;

/// <summary>
/// Sorts everything on and below its object as one unit with the group's layer and order. The members are sorted among themselves as usual.
/// </summary>
public sealed class SortGroup : DrawUnit
{
    /// <summary>Whether it is sorted with the outermost units also below another group, so that nothing in front of that group hides it.</summary>
    [field: Stored]
    public bool IsOutermost { get; set => ChangeSorting(ref field, value); }

    /// <summary>The members in tree order. A nested group counts as one member.</summary>
    internal List<DrawUnit> Members { get; } = [];

    public override Bounds Bounds
    {
        get
        {
            var all = new Bounds(Transform.Position, default);
            for (int i = 0; i < Members.Count; i++)
                if (i == 0)
                    all = Members[i].Bounds;
                else
                    all.Include(Members[i].Bounds);
            return all;
        }
    }

    internal void SumUpMembers()
    {
        (Layers, HasCanvas) = (0, false);
        foreach (var member in Members)
            (Layers, HasCanvas) = (Layers | member.Layers, HasCanvas || member.HasCanvas);
    }

    protected internal override void Draw(DrawList list) => Drawing.DrawSorted(Members, list);
}
