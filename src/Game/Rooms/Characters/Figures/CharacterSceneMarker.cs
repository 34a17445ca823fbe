using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>Tags an object as a place in a room where characters may stand, or that they may look at.</summary>
public sealed class CharacterSceneMarker : Component;
