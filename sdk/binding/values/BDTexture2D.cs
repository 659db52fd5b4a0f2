/*
 * Holds a texture, with storage, comparison and events inherited.
 */
namespace Vantor.SDK;

public class BDTexture2D : BindingDataType<Texture>;
