/*
 * Emits small dynamic methods for fields that are known only at run time, so that later access
 * costs a delegate call instead of a reflection call. Setter and Getter handle one field; the
 * owner is passed as object, and so is the value when T is not the field's own type. Copier joins
 * a list of fields into one method and sends what is not a plain value through CopyPass.Copy. A
 * delegate is worth keeping, because each call here emits a new method.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Vantor.Engine;

/// <summary>Compiles what reflection would do too slowly: reading, writing and copying fields.</summary>
static class FieldAccess
{
    static readonly MethodInfo copyValue = typeof(CopyPass).GetMethod(nameof(CopyPass.Copy))!;

    public static Action<object, T> Setter<T>(FieldInfo field, string name)
    {
        var owner = field.DeclaringType!;
        var method = new DynamicMethod("Set" + name, null, [typeof(object), typeof(T)], owner.Module, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        // For a struct, Unbox pushes a pointer into the box, so the write changes the caller's
        // boxed object and not a copy of it.
        code.Emit(owner.IsValueType ? OpCodes.Unbox : OpCodes.Castclass, owner);
        code.Emit(OpCodes.Ldarg_1);
        if (typeof(T) != field.FieldType)
            code.Emit(OpCodes.Unbox_Any, field.FieldType);
        // A property of this name and exactly the field's type, declared in the same class, is set
        // in place of the field, so that the code in its setter runs.
        var property = owner.GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
        if (property?.SetMethod is { } set && property.PropertyType == field.FieldType)
            code.Emit(owner.IsValueType ? OpCodes.Call : OpCodes.Callvirt, set);
        else
            code.Emit(OpCodes.Stfld, field);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object, T>>();
    }

    public static Func<object, T> Getter<T>(FieldInfo field)
    {
        var owner = field.DeclaringType!;
        var method = new DynamicMethod("Get" + field.Name, typeof(T), [typeof(object)], owner.Module, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(owner.IsValueType ? OpCodes.Unbox : OpCodes.Castclass, owner);
        code.Emit(OpCodes.Ldfld, field);
        if (typeof(T) != field.FieldType)
            code.Emit(OpCodes.Box, field.FieldType);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Func<object, T>>();
    }

    /// <summary>One method that copies all these fields from one object of the class to another.</summary>
    public static Action<object, object, CopyPass> Copier(Type owner, StoredField[] fields)
    {
        var method = new DynamicMethod("Copy" + owner.Name, null, [typeof(object), typeof(object), typeof(CopyPass)], owner.Module, skipVisibility: true);
        var code = method.GetILGenerator();
        var from = code.DeclareLocal(owner);
        var to = code.DeclareLocal(owner);
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Castclass, owner);
        code.Emit(OpCodes.Stloc, from);
        code.Emit(OpCodes.Ldarg_1);
        code.Emit(OpCodes.Castclass, owner);
        code.Emit(OpCodes.Stloc, to);
        foreach (var field in fields)
        {
            // The target must lie below the value, because Stfld takes both from the stack. For a
            // kind other than Value the pass goes in between, as the first argument of Copy, whose
            // result is then unboxed or cast back.
            code.Emit(OpCodes.Ldloc, to);
            bool isValue = field.Kind == StoredKind.Value;
            if (!isValue)
                code.Emit(OpCodes.Ldarg_2);
            code.Emit(OpCodes.Ldloc, from);
            code.Emit(OpCodes.Ldfld, field.Info);
            if (!isValue)
            {
                if (field.Type.IsValueType)
                    code.Emit(OpCodes.Box, field.Type);
                code.Emit(OpCodes.Call, copyValue);
                code.Emit(OpCodes.Unbox_Any, field.Type);
            }
            code.Emit(OpCodes.Stfld, field.Info);
        }
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object, object, CopyPass>>();
    }
}
