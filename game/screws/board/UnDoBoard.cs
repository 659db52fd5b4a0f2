namespace Vantor.Game;

/// <summary>A snapshot of a board: where each living plate was, and which screw sat in each hole.</summary>
public class UnDoBoard
{
    readonly List<UndoIron> irons = [];
    readonly List<UndoHole> holes = [];

    public void Remember(BoltsLevel level)
    {
        foreach (var iron in level.irons)
            if (iron != null && iron.IsOnBoard)
                irons.Add(new(iron, iron.Transform.LocalPosition, iron.Transform.LocalRotation, iron.rb.Velocity, iron.rb.AngularVelocity));
        foreach (var hole in level.holes)
            holes.Add(new(hole, hole.CurrentScrew));
    }

    public void Restore(BoltsLevel level)
    {
        foreach (var state in irons)
        {
            state.iron.SceneObject.SetActive(true);
            state.iron.isDead = false;
            (state.iron.Transform.LocalPosition, state.iron.Transform.LocalRotation) = (state.Position, state.Rotation);
        }
        // Every screw is put in again, because a plate that has moved back may be pierced by other screws than before.
        foreach (var (hole, _) in holes)
            hole.CurrentScrew = null;
        foreach (var (hole, screw) in holes)
        {
            if (screw == null)
                continue;
            if (!level.screws.Contains(screw))
            {
                level.screws.Add(screw);
                screw.SceneObject.SetActive(true);
                screw.PullDown();
            }
            level.MoveScrew(screw, hole);
        }
        foreach (var state in irons)
        {
            state.iron.ChangeState();
            (state.iron.rb.Velocity, state.iron.rb.AngularVelocity) = (state.Velocity, state.AngularVelocity);
        }
    }

    public void Clear()
    {
        irons.Clear();
        holes.Clear();
    }

    readonly record struct UndoIron(Iron iron, Vector3 Position, Quaternion Rotation, Vector2 Velocity, float AngularVelocity);

    readonly record struct UndoHole(Hole hole, Screw screw);
}
