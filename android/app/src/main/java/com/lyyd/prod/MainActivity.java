package com.lyyd.prod;

import android.os.Bundle;
import android.os.Environment;
import androidx.activity.EdgeToEdge;
import com.getcapacitor.BridgeActivity;
import java.io.File;

public class MainActivity extends BridgeActivity {

    /**
     * Restores nothing. If Android has ended the app behind the album, the album's answer would otherwise arrive before the plug-in is
     * ready for it, and end the app again.
     */
    @Override
    protected void onCreate(Bundle savedInstanceState) {
        deletePhotos();
        super.onCreate(null);
        // Pages draw beneath the status bar; newer phones do so by themselves.
        EdgeToEdge.enable(this);
    }

    /** Photos that were taken for a form. The camera leaves them there for ever, and at the start nobody waits for one. */
    private void deletePhotos() {
        File folder = getExternalFilesDir(Environment.DIRECTORY_PICTURES);
        File[] photos = folder == null ? null : folder.listFiles();
        if (photos == null) return;
        for (File photo : photos) photo.delete();
    }
}
