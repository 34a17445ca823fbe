using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

public sealed partial class Match3Game
{
    /// <summary>Dims the board but for the cells of a scripted move.</summary>
    public sealed class TutorialSlotHighlighter
    {
        public TilesBorderRenderer? tilesMaskRenderer;
        public TilesBorderRenderer? borderMaskRenderer;
        public TilesBorderRenderer? borderRenderer;

        /// <summary>A darkness of the board's own; the game's screen brings a wider one instead.</summary>
        public SceneObject? tutorialBackground;
        public IGameScreen? gameScreen;

        /// <summary>Keep the exits lit: a lesson on a board that has some is about the way to them.</summary>
        public readonly List<SceneObject> exitMasks = [];

        public void Init(IGameScreen? screen) => gameScreen = screen;

        public void SetActive(bool isActive)
        {
            SetTutorialBackgroundActive(isActive);
            tilesMaskRenderer?.Object.SetActive(isActive);
            borderMaskRenderer?.Object.SetActive(isActive);
            borderRenderer?.Object.SetActive(isActive);
            VxUtil.SetActive(exitMasks, isActive);
        }

        public void SetTutorialBackgroundActive(bool isActive) => tutorialBackground?.SetActive(isActive);

        public void Show(TilesSlotsProvider provider)
        {
            SetActive(true);
            tilesMaskRenderer?.ShowSlotsOnLevel(provider);
            borderMaskRenderer?.ShowBorderOnLevel(provider);
            borderRenderer?.ShowBorderOnLevel(provider);
        }

        public void Hide()
        {
            SetActive(false);
            gameScreen?.SetTutorialMaskActive(false);
        }

        public void ShowGameScreenTutorialMask()
        {
            gameScreen?.SetTutorialMaskActive(true);
            SetTutorialBackgroundActive(gameScreen == null);
        }
    }
}
