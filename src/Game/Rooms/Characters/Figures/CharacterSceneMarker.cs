using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>Marks a point in a room where characters can stand, or at which they can look.</summary>
public sealed class CharacterSceneMarker : Component;
