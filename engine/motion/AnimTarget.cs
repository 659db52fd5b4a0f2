namespace Vantor.Engine;

/// <summary>The kind of property that a track animates: a stored field of a component, or a property of the object itself.</summary>
abstract class AnimTarget
{
    static readonly AnimTarget move = new MoveTarget(), turn = new TurnTarget(), scale = new ScaleTarget(), active = new ActiveTarget();
    static readonly Dictionary<StoredField, AnimTarget> fields = [];

    /// <summary>The type as which a value is written in a text.</summary>
    public abstract Type Type { get; }

    /// <summary>True if values are interpolated between keys.</summary>
    public virtual bool IsSmooth => true;

    /// <summary>True for angles, which wrap at 360.</summary>
    public virtual bool IsAngle => false;

    /// <summary>The component or object to write to, or null.</summary>
    public abstract object? OwnerOn(SceneObject target);

    /// <summary>Returns the value to use while no clip animates the property.</summary>
    public abstract AnimValue Rest(object owner);

    public abstract void Write(ref AnimSlot slot);

    /// <summary>Fills in the numbers that the text may leave out.</summary>
    public virtual string Complete(string numbers) => numbers;

    /// <summary>The value of a text that was read as <see cref="Type"/>.</summary>
    public abstract AnimValue FromObject(object? value);

    /// <summary>The target called `move`, `turn`, `scale`, `active` or `Component.Field`; null, with the reason, when there is none.</summary>
    public static AnimTarget? Find(string name, out string problem)
    {
        problem = "";
        switch (name)
        {
            case "move": return move;
            case "turn": return turn;
            case "scale": return scale;
            case "active": return active;
        }
        int dot = name.IndexOf('.');
        if (dot < 1)
        {
            problem = $"'{name}' is none of move, turn, scale, active, Component.Field";
            return null;
        }
        if (StoredClasses.Find(name[..dot], typeof(SceneComponent), out problem) is not { } owner)
            return null;
        if (StoredFields.Find(owner, name[(dot + 1)..]) is not { } field)
        {
            var names = new List<string>();
            foreach (var one in StoredFields.Of(owner))
                names.Add(one.Name);
            problem = $"{owner.Name} has no field '{name[(dot + 1)..]}'{NearestNames.Hint(name[(dot + 1)..], names)}";
            return null;
        }
        if (!fields.TryGetValue(field, out var target))
            fields[field] = target = (AnimTarget)Activator.CreateInstance(typeof(FieldTarget<>).MakeGenericType(field.Type), owner, field)!;
        return target;
    }

    static Vector4 Xyz(object? value) => new((Vector3)value!, 0);
    static int Count(string numbers) => numbers.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;

    /// <summary>An offset from the position that the parent, a layout or a walk gives the object.</summary>
    sealed class MoveTarget : AnimTarget
    {
        public override Type Type => typeof(Vector3);
        public override object OwnerOn(SceneObject target) => target.Transform;
        public override AnimValue Rest(object owner) => default;
        public override string Complete(string numbers) => Count(numbers) == 2 ? numbers + " 0" : numbers;
        public override AnimValue FromObject(object? value) => new() { Number = Xyz(value) };

        public override void Write(ref AnimSlot slot)
        {
            var step = slot.Value.Number - slot.Written.Number;
            ((Transform)slot.Owner).LocalPosition += new Vector3(step.X, step.Y, step.Z);
        }
    }

    /// <summary>Degrees about the z axis, added to the object's own rotation.</summary>
    sealed class TurnTarget : AnimTarget
    {
        public override Type Type => typeof(float);
        public override bool IsAngle => true;
        public override object OwnerOn(SceneObject target) => target.Transform;
        public override AnimValue Rest(object owner) => default;
        public override AnimValue FromObject(object? value) => new() { Number = new((float)value!, 0, 0, 0) };

        public override void Write(ref AnimSlot slot) =>
            ((Transform)slot.Owner).Turn(new Vector3(0, 0, slot.Value.Number.X - slot.Written.Number.X));
    }

    /// <summary>A factor of the object's own size. A mirrored object stays mirrored.</summary>
    sealed class ScaleTarget : AnimTarget
    {
        public override Type Type => typeof(Vector3);
        public override object OwnerOn(SceneObject target) => target.Transform;
        public override AnimValue Rest(object owner) => new() { Number = new(1, 1, 1, 0) };
        public override string Complete(string numbers) => Count(numbers) switch { 1 => $"{numbers} {numbers} {numbers}", 2 => numbers + " 1", _ => numbers };
        public override AnimValue FromObject(object? value) => new() { Number = Xyz(value) };

        public override void Write(ref AnimSlot slot)
        {
            var place = (Transform)slot.Owner;
            var now = place.LocalScale;
            // The game may change the scale while no clip animates it.
            if (slot.Written.Number == new Vector4(1, 1, 1, 0))
                slot.Size = Vector3.Abs(now);
            // A shrinking motion may swing a little below zero, which does not mirror the object.
            place.LocalScale = Vector3.CopySign(slot.Size, now) * Vector3.CopySign(Vector3.One, Factors(slot.Written)) * Factors(slot.Value);

            static Vector3 Factors(in AnimValue value) => new(value.Number.X, value.Number.Y, value.Number.Z);
        }
    }

    sealed class ActiveTarget : AnimTarget
    {
        public override Type Type => typeof(bool);
        public override bool IsSmooth => false;
        public override object OwnerOn(SceneObject target) => target;
        public override AnimValue Rest(object owner) => FromObject(((SceneObject)owner).ActiveSelf);
        public override AnimValue FromObject(object? value) => new() { Number = new((bool)value! ? 1 : 0, 0, 0, 0) };
        public override void Write(ref AnimSlot slot) => ((SceneObject)slot.Owner).SetActive(slot.Value.Number.X > 0.5f);
    }
}
