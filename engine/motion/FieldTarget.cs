/*
 * Lets an animation read and write one field of a component through the common AnimValue. OwnerOn
 * finds the component, Rest packs the field's present value, FromObject packs a boxed one, and
 * Write unpacks a slot's value into the slot's owner. Pack and Unpack must branch alike for a
 * type: numeric types and bool travel in Number, the rest in Thing.
 */
using System.Runtime.CompilerServices;

namespace Vantor.Engine;

/// <summary>A stored field of a component, read and written by compiled methods.</summary>
sealed class FieldTarget<T>(Type owner, StoredField field) : AnimTarget
{
    readonly Action<object, T> set = field.Setter<T>();
    readonly Func<object, T> get = field.Getter<T>();

    public override Type Type => typeof(T);
    public override bool IsSmooth => IsNumbers || typeof(T) == typeof(double) || typeof(T) == typeof(Color32);

    /// <summary>True if the value consists of up to four floats and nothing else.</summary>
    static bool IsNumbers => typeof(T) == typeof(float) || typeof(T) == typeof(Vector2) || typeof(T) == typeof(Vector3)
        || typeof(T) == typeof(Vector4) || typeof(T) == typeof(Color) || typeof(T) == typeof(Rect);

    public override object? OwnerOn(SceneObject target)
    {
        var component = target.Get(owner);
        return component != null ? component : null;
    }

    public override AnimValue Rest(object from) => Pack(get(from));
    public override AnimValue FromObject(object? value) => Pack((T)value!);
    public override void Write(ref AnimSlot slot) => set(slot.Owner, Unpack(slot.Value));

    // The JIT compiler keeps only the branch for this T.
    static AnimValue Pack(T value)
    {
        var packed = new AnimValue();
        // T is laid over the start of Number, so it must fit in four floats; a Vector2 fills X and
        // Y and leaves Z and W at 0.
        if (IsNumbers)
            Unsafe.As<Vector4, T>(ref packed.Number) = value;
        else if (typeof(T) == typeof(double))
            packed.Number.X = (float)(double)(object)value!;
        else if (typeof(T) == typeof(Color32))
            packed.Number = (Color)(Color32)(object)value!;
        else if (typeof(T) == typeof(bool))
            packed.Number.X = (bool)(object)value! ? 1 : 0;
        else if (typeof(T) == typeof(int))
            packed.Number.X = (int)(object)value!;
        else
            packed.Thing = value;
        return packed;
    }

    static T Unpack(in AnimValue packed)
    {
        var number = packed.Number;
        if (IsNumbers)
            return Unsafe.As<Vector4, T>(ref number);
        if (typeof(T) == typeof(double))
            return (T)(object)(double)number.X;
        if (typeof(T) == typeof(Color32))
            return (T)(object)(Color32)(Color)number;
        // A number between the two states counts as true only above one half, so 0.5 gives false.
        if (typeof(T) == typeof(bool))
            return (T)(object)(number.X > 0.5f);
        // The cast drops the fraction, so 2.9 becomes 2; whole numbers beyond 16,777,216 may
        // already have been rounded by the float.
        if (typeof(T) == typeof(int))
            return (T)(object)(int)number.X;
        return (T)packed.Thing!;
    }
}
