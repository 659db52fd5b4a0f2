global using System;
global using System.Collections;
global using System.Collections.Generic;
global using System.Threading.Tasks;
// The types are imported one by one, because System.Numerics has a Plane of its own.
global using Matrix4x4 = System.Numerics.Matrix4x4;
global using Quaternion = System.Numerics.Quaternion;
global using Vector2 = System.Numerics.Vector2;
global using Vector3 = System.Numerics.Vector3;
global using Vector4 = System.Numerics.Vector4;
global using Vantor.Engine;
global using Vantor.SDK;
global using Vantor.Game;
global using Vantor.Samples;
