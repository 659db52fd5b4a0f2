namespace Vantor.Engine;

/// <summary>Sorts all that is drawn on its object and below as one: inside by its own rules, outside by the group's layer and order.</summary>
public sealed class SortGroup : DrawUnit
{
    /// <summary>What belongs to it, in tree order; groups below it stand for their own members.</summary>
    internal List<DrawUnit> Members { get; } = [];

    public override Bounds Bounds
    {
        get
        {
            var all = new Bounds(Transform.Position, default);
            for (int i = 0; i < Members.Count; i++)
                if (i == 0) all = Members[i].Bounds;
                else all.Include(Members[i].Bounds);
            return all;
        }
    }

    protected internal override void Draw(DrawList list) => Drawing.DrawSorted(Members, list);
}
